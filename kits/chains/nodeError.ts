/** A JSON-RPC error as the node sent it. Its fields may hold anything. */
export interface NodeError {
  code?: unknown;
  message?: unknown;
  data?: unknown;
}

/**
 * What a node's error means for the request:
 * - refused: the chain refuses it.
 * - unserved: this node doesn't support it.
 * - busy: the node is overloaded or some blocks behind. A retry may work, or reach another node behind the same URL.
 * - silent: the result is unknown.
 */
type Meaning = 'refused' | 'unserved' | 'busy' | 'silent';

export const SENDING = 'eth_sendRawTransaction';
const SIMULATING = 'eth_simulateV1';

const ALREADY_KNOWN = /already ?(known|imported)|\bknown transaction/i;

/**
 * The wordings with which nodes refuse a transaction, each with geth's own. ethers and the wallet's error texts
 * recognise only geth's.
 */
const REFUSALS: readonly [RegExp, string][] = [
  [ALREADY_KNOWN, 'already known'],
  [/replacement|same nonce/i, 'replacement transaction underpriced'],
  [/old ?nonce|nonce (is )?too low|nonce.{0,12}already (been )?used/i, 'nonce too low'],
  [
    /insufficient ?(funds|balance)|enough (funds|balance)|cost exceeds.{0,20}balance/i,
    'insufficient funds for gas * price + value',
  ],
  [
    /intrinsic gas|gas (limit )?is too low|basic cost is above|requires at least \d+ gas/i,
    'intrinsic gas too low',
  ],
  [
    /underpriced|fee ?too ?low|insufficient fee|gas ?prices? (is )?too low|too low for the next block|(gas|fee)(cap)?\b.{0,30}(below|less than)\b.{0,30}(minimum|base fee)/i,
    'transaction underpriced',
  ],
  [/pool is full|too many transactions/i, 'txpool is full'],
  [/gas limit/i, 'exceeds block gas limit'],
];

/**
 * Check for a refusal first. Most nodes use -32005 for rate limits, but Besu uses it for a payment whose gas limit is
 * too high.
 */
const BUSY_CODES = [429, -32005];
const BUSY_STATUSES = [408, 429];
const BUSY =
  /too many requests?|request time.?out|rate.?limit|(request|usage|credits?|quota|cu|rps) ?limit|(capacity|quota|credits?|requests?|rps|limit)\b.{0,30}\bexceeded|exceeded.{0,30}(capacity|quota|credits|requests|rps)|over capacity|(please|later|and) (re)?try|try again/i;
const BEHIND =
  /(header|block|state|trie node|receipt)s?\b.{0,60}(not found|not available|unavailable|missing|not synced)|missing trie node|unknown block|no state|out of range|unfinalized|syncing|indexing is in progress/i;

const UNSERVED_CODES = [-32601, -32604];
/**
 * Standard codes with which some nodes refuse a method or its options. For a transaction they may also mean that it is
 * invalid.
 */
const UNFIT_CODES = [-32700, -32600, -32602, -32004];
const UNSERVED =
  /method.{0,60}(not (found|available|supported|allowed|enabled)|does not exist|unavailable|disabled)|(unknown|unsupported|unauthori[sz]ed) method|whitelist|not available on/i;

/** The node requires authentication, or a server between it and its chain fails. */
const OUT_OF_REACH =
  /unauthori[sz]ed|authenticat|api.?key|\bbackends?\b|gateway|upstream|unavailable|temporar|timed out|deadline exceeded|connection|sync is|(can.?t|cannot|unable to)\b.{0,20}\brequest/i;

/** Marks an error that a contract has written. Its text may say anything, so the patterns above don't apply to it. */
const BY_CONTRACT = /revert|\bVM\b/i;

const toText = (value: unknown) =>
  typeof value === 'string' ? value : (JSON.stringify(value) ?? '');

/** Reads only the beginning, because contracts may return megabytes. */
const readWords = ({ message, data }: NodeError): string =>
  `${toText(message).slice(0, 500)} ${toText(data).slice(0, 500)}`;

/** Code 3 means a reverted call, but some nodes use it for every transaction that they refuse. */
const isByContract = (error: NodeError, method: string) =>
  (error.code === 3 && method !== SENDING) || BY_CONTRACT.test(readWords(error));

const findRefusal = (error: NodeError): string | undefined => {
  const words = readWords(error);
  return REFUSALS.find(([said]) => said.test(words))?.[1];
};

/** Interprets a node's error together with the HTTP status. */
export function readNodeError(error: NodeError, method: string, status: number): Meaning {
  if (BUSY_STATUSES.includes(status)) return 'busy';
  if (isByContract(error, method) || findRefusal(error)) return 'refused';
  // `getTransactionCount` of `NodeProvider` handles this error.
  if (method === 'eth_getTransactionCount' && isUnknownPending(error)) return 'refused';
  const words = readWords(error);
  const code = Number(error.code);
  const isUnfit = method !== SENDING && UNFIT_CODES.includes(code);
  if (isUnfit || UNSERVED_CODES.includes(code) || UNSERVED.test(words)) return 'unserved';
  if (BUSY_CODES.includes(code) || BUSY.test(words) || BEHIND.test(words)) {
    // Some nodes respond like this to every simulation, because the method is switched off. Others do if the call is
    // too heavy. In both cases, a retry won't help.
    return method === SIMULATING ? 'refused' : 'busy';
  }
  // A node that ran out of time may already have broadcast the transaction. Any other request may just have been too
  // heavy.
  if (method === SENDING && /time.?out/i.test(words)) return 'silent';
  if (OUT_OF_REACH.test(words)) return 'silent';
  return status >= 500 || NO_ENTRY.includes(status) ? readStatus(status, method) : 'refused';
}

const NO_ENTRY = [401, 402, 403];
const KEPT_BACK = [403, 404, 405, 501];

/**
 * Interprets an HTTP status without a usable error. For a transaction the result then stays unknown: the response may
 * come from a hotel's login page.
 */
export function readStatus(status: number, method: string): Meaning {
  if (BUSY_STATUSES.includes(status)) return 'busy';
  return KEPT_BACK.includes(status) && method !== SENDING ? 'unserved' : 'silent';
}

/** The node's original error, if the failure contains one. */
export const getNodeError = (failure: unknown): NodeError | undefined =>
  (failure as { info?: { error?: NodeError } } | undefined)?.info?.error;

/** Replaces the message of a refused transaction with geth's wording. Other errors stay as they are. */
export function toGethError(error: NodeError, method: string): NodeError {
  const refusal = isByContract(error, method) ? undefined : findRefusal(error);
  return refusal ? { ...error, message: refusal } : error;
}

/** Whether a node refused a transaction because it already has it. */
export const isAlreadyKnown = (failure: unknown): boolean => {
  const words = readWords(getNodeError(failure) ?? {});
  return ALREADY_KNOWN.test(words) && !/revert/i.test(words);
};

/**
 * Whether a transaction was refused only because another one is pending. From an account with code (EIP-7702), nodes
 * accept one pending transaction at a time.
 */
export const isBehindAnother = (failure: unknown): boolean => {
  const words = readWords(getNodeError(failure) ?? {});
  return /delegated account|delegator|delegation/i.test(words) && !BY_CONTRACT.test(words);
};

/** Whether a node doesn't support the "pending" block tag. */
export const isUnknownPending = (error: NodeError): boolean =>
  /(unsupported|unknown|invalid|unrecogni[sz]ed|not supported).{0,60}\bpending\b|\bpending\b.{0,60}(unsupported|unknown|invalid|not supported)/i.test(
    readWords(error),
  );

/** Whether an error is about the batch, and not about one of its requests. */
export const isAboutBatch = (error: NodeError): boolean =>
  /\bbatch|\barray\b/i.test(readWords(error));
