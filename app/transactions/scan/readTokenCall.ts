import { formatAddress } from 'app/chains/rules/formatAddress';
import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import type { TxRequest } from '../requests/TxRequest';

const TRANSFER = 'a9059cbb';
const APPROVE_ALL = 'a22cb465';
/**
 * transfer, approve, increaseAllowance and setApprovalForAll, each with an address and a number. Older tokens
 * don't mind what stands before the address or behind the number.
 */
const TOKEN_CALL = /^0x(a9059cbb|095ea7b3|39509351|a22cb465)[\da-f]{24}([\da-f]{40})([\da-f]{64})/i;

/**
 * What a call of a token gives away, as its data say it: for chains where nobody can foretell it. How much is left
 * out of a token that the account doesn't hold, since its decimals aren't known.
 */
export function readTokenCall({ chainId, to, data = '' }: TxRequest) {
  const [, method = '', party, number] = TOKEN_CALL.exec(data) ?? [];
  if (!method) return undefined;
  const { name, symbol, logoUrl, decimals } = findHeldToken(chainId, to) ?? {};
  const asset = { name: name ?? formatAddress(to), logoUrl, decimals: decimals ?? 0 };
  const address = `0x${party}`;
  const amount = decimals === undefined ? undefined : BigInt(`0x${number}`).toString();
  if (method.toLowerCase() === TRANSFER) {
    const sent = { ...asset, symbol, rawValue: `-${amount}`, direction: 'out' as const };
    return { recipient: address, assetsDiffs: amount ? [sent] : [], exposures: [] };
  }
  const approval = method.toLowerCase() === APPROVE_ALL ? undefined : amount;
  return { assetsDiffs: [], exposures: [{ address, approval, asset }] };
}
