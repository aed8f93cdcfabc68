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
  givenFor: number | undefined,
  payingOn: number,
): string | undefined {
  if (givenFor === undefined || givenFor === payingOn) return undefined;
  const name = getDefaultChainConfig(givenFor)?.displayName ?? `ChainId ${givenFor}`;
  return appLabels.formatString(label.otherChain, name);
}

/** Of Bitcoin and its kin, Tron, XRP and Solana. All of their addresses have digits and capitals. */
const BASE58 = /^(?=.*\d)(?=.*[A-Z])(?![\da-fA-F]+$)[1-9A-HJ-NP-Za-km-z]{25,44}$/;
/** Of Bitcoin, Litecoin, Cardano and Cosmos, and the invoices of Lightning. */
const BECH32 = /^[a-z]{2}[\da-z]*1[02-9ac-hj-np-z]{38,}$/i;

/** Says why a text names nobody whom the wallet can pay, where more is to be told than that. */
export function describeStranger(text: string): string | undefined {
  // As in "bitcoin:bc1…?amount=1".
  const [name = ''] = text.replace(/^[a-z]+:/i, '').split('?');
  if (BASE58.test(name) || BECH32.test(name)) return label.otherBlockchain;
  return /^[^\s/:]+\.eth$/i.test(name) ? label.ethName : undefined;
}
