export const manageTokens = {
  btnManageTokens: 'Manage tokens',
  btnManageNfts: 'Manage NFTs',
  tokenNameImported: 'Import {0} success',
};
