import { findHeldToken } from 'app/holdings/tokens/findHeldToken';
import { type DeclaredData, isBytes } from 'kits/dapp';
import { type RequestReading, UNLIMITED_ALLOWANCE } from './reviewRequest';

export interface SignatureRequest {
  /** The chain that the site uses. */
  chainId: number;
  /** The account that signs. */
  address: string;
  /** As readable text. */
  message: string;
  /** As the site sent it. */
  original: string;
  /** The signed fields. Set only for typed data (EIP-712). */
  declared?: DeclaredData;
}

/** Reads from a message which assets its signature lets others take. */
export function readSignature({
  message,
  original,
  declared,
  chainId,
}: SignatureRequest): RequestReading {
  if (declared) return { ...readPermit(declared, chainId), mayHideEffects: true };
  // Bytes that aren't text may be the hash of anything.
  const isText = message !== original || !isBytes(original);
  const isUnderstood = isText && !HASH.test(message);
  return { isUnderstood, isOpaque: !isUnderstood, assetsDiffs: [], exposures: [] };
}

/** Some sites let the user sign a hash as text. */
const HASH = /^(0x)?[\da-f]{64}$/i;

/** Honest permits list fewer tokens. A longer list is meant to hide some of them. */
const MOST = 50;

/** ERC-3009. The signer pays `to`. */
const PAYMENT = /^(Transfer|Receive)WithAuthorization$/;

/** Some tokens, such as USDC.e on Polygon, have other names for an ERC-2612 permit. */
const PERMIT = /^Permit|^(Approve|IncreaseAllowance|IncreaseApproval)WithAuthorization$/;

/**
 * The domain of an ERC-2612 permit names its token. Permit2 lists the tokens in the message. Other typed data, such as
 * the order of a marketplace, may also give assets away, but the wallet can't read that.
 */
function readPermit(
  { domain, primaryType = '', message = {} }: DeclaredData,
  chainId: number,
): RequestReading {
  // Permits for a whole NFT collection name these fields `operator` and `approved`.
  const { operator, approved, spender = operator, allowed = approved } = message;
  const { to, value = message.amount, details, permitted, tokenId } = message;
  const taker = PAYMENT.test(primaryType) ? to : PERMIT.test(primaryType) && spender;
  const itemId = toNumber(tokenId);
  const itemIds = itemId === undefined ? undefined : [String(itemId)];
  const own = {
    token: domain.verifyingContract,
    // Older permits have `allowed` instead of an amount. If the amount has an unknown name, it counts as unlimited.
    amount: value ?? itemIds?.length ?? (allowed === false ? 0 : UNLIMITED_ALLOWANCE),
  };
  // `permitted` takes precedence. A site may add fields of its own beside it, such as `details`, which could hide the
  // real tokens.
  const parts = [permitted ?? details ?? own]
    .flat()
    .map((part): Partial<typeof own> => Object(part));
  const tokens = isAddress(taker) ? parts.filter(({ token }) => isAddress(token)) : [];
  // A token that is listed several times gets one row, with the sum of its amounts.
  const amounts = new Map<string, bigint>();
  for (const { token, amount } of tokens) {
    const address = String(token).toLowerCase();
    amounts.set(address, toAmount(amount) + (amounts.get(address) ?? 0n));
  }
  // Tokens that the account holds come first. Otherwise a site could push them off the list with invented ones.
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

/** In any letter case, since that doesn't change what is signed. */
const isAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^0x[\da-f]{40}$/i.test(value);

/**
 * Reads numbers, and decimal or hexadecimal text. Objects are excluded: `String` would throw if a site's object has a
 * field named "toString".
 */
function toNumber(value: unknown): bigint | undefined {
  if (typeof value === 'object') return undefined;
  const digits = String(value).replace(/^(0x)?0+(?=[\da-f])/i, '$1');
  return /^(0x[\da-f]{1,64}|\d{1,78})$/i.test(digits) ? BigInt(digits) : undefined;
}

/** An unreadable amount counts as unlimited. */
const toAmount = (value: unknown): bigint => toNumber(value) ?? UNLIMITED_ALLOWANCE;
