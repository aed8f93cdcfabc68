import { Interface } from 'ethers';

/** What every token can do. Some forget to answer an approval, so none is expected to. */
export const erc20 = new Interface([
  'function balanceOf(address owner) view returns (uint256)',
  'function allowance(address owner, address spender) view returns (uint256)',
  'function approve(address spender, uint256 value)',
  'event Transfer(address indexed from, address indexed to, uint256 value)',
]);
