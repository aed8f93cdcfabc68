/** Calls that transfer tokens or let a spender take them, by function selector. */
export const TOKEN_CALLS = {
  '0xa9059cbb': 'transfer(address,uint256)',
  '0x1296ee62': 'transferAndCall(address,uint256)',
  '0x4000aea0': 'transferAndCall(address,uint256,bytes)',
  '0x9bd9bbc6': 'send(address,uint256,bytes)',
  '0xb753a98c': 'push(address,uint256)',
  '0xbb35783b': 'move(address,address,uint256)',
  '0x23b872dd': 'transferFrom(address,address,uint256)',
  '0x42842e0e': 'safeTransferFrom(address,address,uint256)',
  '0xb88d4fde': 'safeTransferFrom(address,address,uint256,bytes)',
  '0xf242432a': 'safeTransferFrom(address,address,uint256,uint256,bytes)',
  '0x2eb2c2d6': 'safeBatchTransferFrom(address,address,uint256[],uint256[],bytes)',
  // ERC-4626 vaults, which pay out to any given receiver.
  '0xba087652': 'redeem(uint256,address,address)',
  '0xb460af94': 'withdraw(uint256,address,address)',
  '0x095ea7b3': 'approve(address,uint256)',
  '0xdaea85c5': 'approve(address)',
  // Permit2, which has an unlimited allowance from many accounts.
  '0x87517c45': 'approve(address,address,uint160,uint48)',
  '0x39509351': 'increaseAllowance(address,uint256)',
  '0xd73dd623': 'increaseApproval(address,uint256)',
  '0x3177029f': 'approveAndCall(address,uint256)',
  '0xcae9ca51': 'approveAndCall(address,uint256,bytes)',
  '0xa22cb465': 'setApprovalForAll(address,bool)',
  '0x959b8c3f': 'authorizeOperator(address)',
} as const;

type TokenCall = (typeof TOKEN_CALLS)[keyof typeof TOKEN_CALLS];

/** `undefined` for any other call. */
export function findTokenCall(data: string): TokenCall | undefined {
  const calls: Readonly<Record<string, TokenCall>> = TOKEN_CALLS;
  return calls[data.slice(0, 10).toLowerCase()];
}
