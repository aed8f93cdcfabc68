import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { type DeclaredData, isBytes } from 'kits/dapp';
import { type RequestReading, UNLIMITED_ALLOWANCE } from './reviewRequest';

export interface SignatureRequest {
  chainId: number;
  /** As a person reads it. */
  message: string;
  /** As the site sent it. */
  original: string;
  /** Of typed data only. */
  declared?: DeclaredData;
}

/** What a signature lets somebody take, as the message itself says it. */
export function readSignature({
  message,
  original,
  declared,
  chainId,
}: SignatureRequest): RequestReading {
  if (declared) return readPermit(declared, chainId);
  // What is no text may be the fingerprint of anything.
  const isText = message !== original || !isBytes(original);
  const isUnderstood = isText && !HASH.test(message);
  return { isUnderstood, isOpaque: !isUnderstood, assetsDiffs: [], exposures: [] };
}

/** Some sites have one signed as it is written. */
const HASH = /^(0x)?[\da-f]{64}$/i;

/** Whoever lists more wants none to be found. */
const MOST = 50;

/** Their signer pays `to`. */
const PAYMENT = /^(Transfer|Receive)WithAuthorization$/;

/**
 * A token's own permits have the token as their domain, those for any tokens list them. Other typed data may give
 * something away, too, as the orders of marketplaces do.
 */
function readPermit(
  { domain, primaryType = '', message = {} }: DeclaredData,
  chainId: number,
): RequestReading {
  // Permits for all pieces of a collection have other words for the same.
  const { operator, approved, spender = operator, allowed = approved } = message;
  const { to, value = message.amount, details, permitted, tokenId } = message;
  const taker = PAYMENT.test(primaryType) ? to : primaryType.startsWith('Permit') && spender;
  const itemId = toNumber(tokenId);
  const itemIds = itemId === undefined ? undefined : [String(itemId)];
  const own = {
    token: domain.verifyingContract,
    // Older ones say whether all is allowed. Whatever else a token calls the amount may be as large as any.
    amount: value ?? itemIds?.length ?? (allowed === false ? 0 : UNLIMITED_ALLOWANCE),
  };
  // Beside what a payment permits stands whatever its taker likes, under any name.
  const parts = [permitted ?? details ?? own]
    .flat()
    .map((part): Partial<typeof own> => Object(part));
  const tokens = isAddress(taker) ? parts.filter(({ token }) => isAddress(token)) : [];
  // However often a token is named, it is one card.
  const amounts = new Map<string, bigint>();
  for (const { token, amount } of tokens) {
    const address = String(token).toLowerCase();
    amounts.set(address, toAmount(amount) + (amounts.get(address) ?? 0n));
  }
  // Any number of invented ones could keep what the account has out of the list.
  const entries = [...amounts];
  const held = entries.filter(([address]) => findHeldToken(chainId, address));
  const exposures = [...new Set([...held, ...entries])].slice(0, MOST).map(([address, amount]) => ({
    address: String(taker).toLowerCase(),
    approval: amount.toString(),
    asset: { address, itemIds },
  }));
  const isUnderstood =
    tokens.length > 0 && tokens.length === parts.length && exposures.length === amounts.size;
  return { isUnderstood, isOpaque: !isUnderstood && tokens.length > 0, assetsDiffs: [], exposures };
}

/** In any capitals: they change nothing of what is signed. */
const isAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^0x[\da-f]{40}$/i.test(value);

/** Sites write numbers in many ways. A structure of theirs may have a member called "toString". */
function toNumber(value: unknown): bigint | undefined {
  if (typeof value === 'object') return undefined;
  const digits = String(value).replace(/^(0x)?0+(?=[\da-f])/i, '$1');
  return /^(0x[\da-f]{1,64}|\d{1,78})$/i.test(digits) ? BigInt(digits) : undefined;
}

/** One that can't be read may be as large as any. */
const toAmount = (value: unknown): bigint => toNumber(value) ?? UNLIMITED_ALLOWANCE;
