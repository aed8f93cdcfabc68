export const manageTokens = { tokenNameImported: 'Import {0} success' };
