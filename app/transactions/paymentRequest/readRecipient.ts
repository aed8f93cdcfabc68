import { getDefaultChainConfig } from 'app/chains/state/readChains';
import appLabels from 'app/design-system/labels/appLabels';
import { isAddress } from 'kits/chains';
import type { PaymentRequest } from './erc681';
import { readScannedText } from './readScannedText';

const label = appLabels.selectRecipient;

/** An address as others give it. */
export interface GivenAddress {
  address: string;
  /** Where it belongs, if that was said: the account may be a contract that is on no other chain. */
  chainId?: number;
}

/** A request that names nobody but its address asks for no particular payment. */
export const isForAddressOnly = (request: PaymentRequest): boolean =>
  isAddress(request.address) &&
  request.functionName === undefined &&
  request.value === undefined &&
  Object.keys(request.parameters).length === 0;

/** Who is to be paid by a code, a link or another text that asks for nothing else. */
export function readRecipient(text: string): GivenAddress | undefined {
  const code = readScannedText(text);
  if (code?.type === 'address') return { address: code.payload, chainId: code.chainId };
  return code?.type === 'erc681' && isForAddressOnly(code.payload) ? code.payload : undefined;
}

/** Says so if an address was given for another chain than that of a payment. */
export function describeOtherChain(
  { chainId }: Partial<GivenAddress>,
  payingOn: number,
): string | undefined {
  if (chainId === undefined || chainId === payingOn) return undefined;
  const name = getDefaultChainConfig(chainId)?.displayName ?? `ChainId ${chainId}`;
  return appLabels.formatString(label.otherChain, name);
}
