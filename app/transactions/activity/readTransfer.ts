import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { BigNumber } from 'bignumber.js';
import type { TxRequest } from '../requests/TxRequest';
import type { TxToken } from './ActivityRecord';

/** The calldata of ERC-20's `transfer`: selector, recipient and amount. */
const ERC20_TRANSFER = /^0xa9059cbb0{24}([\da-f]{40})([\da-f]{64})$/i;

/**
 * Reads what a plain payment transfers. Used if the payment has no successful scan, or if it goes to the sender itself.
 * `undefined` for other requests, and for tokens that the account doesn't hold.
 */
export function readTransfer(request: TxRequest): TxToken | undefined {
  const { chainId, from, to, value = '0', data = '0x' } = request;
  const isOfCoins = data === '0x' && value !== '0';
  const [, recipient, amount] = ERC20_TRANSFER.exec(data) ?? [];
  if (!isOfCoins && !recipient) return undefined;
  const token = findHeldToken(chainId, isOfCoins ? NativeTokenAddress : to);
  if (token?.decimals === undefined) return undefined;
  const rawValue = isOfCoins ? new BigNumber(value) : new BigNumber(amount ?? '', 16);
  return {
    from,
    to: isOfCoins ? to : `0x${recipient}`,
    tokenAddress: token.address,
    tokenStandard: token.standard,
    name: token.name,
    logo: token.logoUrl,
    tokenId: undefined,
    symbol: token.symbol,
    decimals: token.decimals,
    rawValue: rawValue.toFixed(),
    value: rawValue.shiftedBy(-token.decimals).toFixed(),
    direction: 'out',
  };
}
