import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { type DeclaredData, isBytes } from 'kits/dapp';
import { EVERYTHING, type Exposure, type RequestReading } from './reviewRequest';
import { sortByLoss } from './sortByLoss';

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
  const isWhole =
    isText && !HASH.test(message) && (countBytes(original) !== HASH_BYTES || CODE.test(message));
  return { isWhole, assetsDiffs: [], exposures: [] };
}

/**
 * Whoever tries long enough finds a hash that reads as text. One of letters and digits alone, as the codes of sign-ins
 * are, is out of reach.
 */
const HASH_BYTES = 32;
/** Some sites have one signed as it is written. */
const HASH = /^(0x)?[\da-f]{64}$/i;
const CODE = /^[a-z\d ]+$/i;

const countBytes = (message: string): number =>
  isBytes(message) ? message.length / 2 - 1 : new TextEncoder().encode(message).length;

/** Whoever lists more wants none to be found. */
const MOST = 50;

/** Their signer pays `to`. */
const PAYMENT = /^(Transfer|Receive)WithAuthorization$/;

/** These set what may be taken. Others allow one payment more, also one of 0. */
const ALLOWANCE = /^Permit(Single|Batch|ForAll)?$/;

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
    amount: value ?? itemIds?.length ?? (allowed === undefined ? EVERYTHING : undefined),
  };
  // Beside what a payment permits stands whatever its taker likes, under any name.
  const parts = [permitted ?? details ?? own]
    .flat()
    .map((part): Partial<typeof own> => Object(part));
  const tokens = isAddress(taker) ? parts.filter(({ token }) => isAddress(token)) : [];
  // However often a token is named, it is one card.
  const amounts = new Map<string, bigint | undefined>();
  for (const { token, amount } of tokens) {
    const address = String(token).toLowerCase();
    const before = amounts.get(address);
    amounts.set(address, amount === undefined ? before : toAmount(amount) + (before ?? 0n));
  }
  const losses = [...amounts].map(([address, amount]) => ({
    amount: amount?.toString(),
    revokes: ALLOWANCE.test(primaryType) ? toRevoked(amount, allowed) : undefined,
    asset: { address, isKnown: findHeldToken(chainId, address) !== undefined },
  }));
  // Cut off before, any number of worthless or invented ones could keep a dear one out of the list.
  const exposures = sortByLoss(chainId, losses)
    .slice(0, MOST)
    .map(({ amount, revokes, asset: { address } }) => ({
      address: String(taker).toLowerCase(),
      approval: amount,
      approvalForAll: allowed === true,
      revokes,
      asset: { address, itemIds },
    }));
  const isWhole =
    tokens.length > 0 && tokens.length === parts.length && exposures.length === amounts.size;
  // Some tokens name their network by the salt.
  const isForAnyNetwork = exposures.length > 0 && (domain.chainId ?? domain.salt) == null;
  return { isWhole, isForAnyNetwork, assetsDiffs: [], exposures };
}

function toRevoked(amount: bigint | undefined, allowed: unknown): Exposure['revokes'] {
  if (amount === undefined) return allowed === false ? 'everything' : undefined;
  return amount === 0n ? 'amount' : undefined;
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
const toAmount = (value: unknown): bigint => toNumber(value) ?? EVERYTHING;
