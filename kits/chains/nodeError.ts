/** What a node says in place of an answer. Anything may stand in it. */
export interface NodeError {
  code?: unknown;
  message?: unknown;
  data?: unknown;
}

/**
 * What an error means for the one who asks: the chain says no; this node can't or won't do just this; it is asked too
 * often or is some blocks behind, so that it, or the next one behind its address, may answer in a moment; or it says
 * nothing of use.
 */
type Meaning = 'refused' | 'unserved' | 'busy' | 'silent';

export const SENDING = 'eth_sendRawTransaction';
const SIMULATING = 'eth_simulateV1';

const ALREADY_KNOWN = /already ?(known|imported)|\bknown transaction/i;

/** How nodes refuse a transaction, and how geth says it, which the EVM library and the wallet's texts go by. */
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

/** Codes alone don't tell: Besu has −32005 for a payment with too high a gas limit, others when asked too often. */
const BUSY_CODES = [429, -32005];
const BUSY_STATUSES = [408, 429];
const BUSY =
  /too many requests?|request time.?out|rate.?limit|(request|usage|credits?|quota|cu|rps) ?limit|(capacity|quota|credits?|requests?|rps|limit)\b.{0,30}\bexceeded|exceeded.{0,30}(capacity|quota|credits|requests|rps)|over capacity|(please|later|and) (re)?try|try again/i;
const BEHIND =
  /(header|block|state|trie node|receipt)s?\b.{0,60}(not found|not available|unavailable|missing|not synced)|missing trie node|unknown block|no state|out of range|unfinalized|syncing|indexing is in progress/i;

const UNSERVED_CODES = [-32601, -32604];
/** JSON-RPC's own, by which some nodes refuse a method or its options. What is sent may cause them itself. */
const UNFIT_CODES = [-32700, -32600, -32602, -32004];
const UNSERVED =
  /method.{0,60}(not (found|available|supported|allowed|enabled)|does not exist|unavailable|disabled)|(unknown|unsupported|unauthori[sz]ed) method|whitelist|not available on/i;

/** The node lets nobody in, or something between it and its chain is out of order. */
const OUT_OF_REACH =
  /unauthori[sz]ed|authenticat|api.?key|\bbackends?\b|gateway|upstream|unavailable|temporar|timed out|deadline exceeded|connection|sync is|(can.?t|cannot|unable to)\b.{0,20}\brequest/i;

/** Of all that a contract may write into an error, nothing is the node's own word. */
const BY_CONTRACT = /revert|\bVM\b/i;

const toText = (value: unknown) =>
  typeof value === 'string' ? value : (JSON.stringify(value) ?? '');

/** The beginning is enough: contracts may answer with megabytes. */
const readWords = ({ message, data }: NodeError): string =>
  `${toText(message).slice(0, 500)} ${toText(data).slice(0, 500)}`;

/** Some nodes have code 3 for every payment that they refuse. */
const isByContract = (error: NodeError, method: string) =>
  (error.code === 3 && method !== SENDING) || BY_CONTRACT.test(readWords(error));

const findRefusal = (error: NodeError): string | undefined => {
  const words = readWords(error);
  return REFUSALS.find(([said]) => said.test(words))?.[1];
};

/** What an error beside this HTTP status says of a question. */
export function readNodeError(error: NodeError, method: string, status: number): Meaning {
  if (BUSY_STATUSES.includes(status)) return 'busy';
  if (isByContract(error, method) || findRefusal(error)) return 'refused';
  // Whoever asks for the next nonce can do without that state.
  if (method === 'eth_getTransactionCount' && isUnknownPending(error)) return 'refused';
  const words = readWords(error);
  const code = Number(error.code);
  const isUnfit = method !== SENDING && UNFIT_CODES.includes(code);
  if (isUnfit || UNSERVED_CODES.includes(code) || UNSERVED.test(words)) return 'unserved';
  if (BUSY_CODES.includes(code) || BUSY.test(words) || BEHIND.test(words)) {
    // Some nodes say so, always, of what they have switched off, and others when a simulated call takes too much.
    return method === SIMULATING ? 'refused' : 'busy';
  }
  // Whoever ran out of time may have passed a payment on before. Any other question may have been too much.
  if (method === SENDING && /time.?out/i.test(words)) return 'silent';
  if (OUT_OF_REACH.test(words)) return 'silent';
  return status >= 500 || NO_ENTRY.includes(status) ? readStatus(status, method) : 'refused';
}

const NO_ENTRY = [401, 402, 403];
const KEPT_BACK = [403, 404, 405, 501];

/**
 * What an HTTP status says of a question when nothing of use stands beside it. A payment waits then: it may be a
 * hotel's login page that says so.
 */
export function readStatus(status: number, method: string): Meaning {
  if (BUSY_STATUSES.includes(status)) return 'busy';
  return KEPT_BACK.includes(status) && method !== SENDING ? 'unserved' : 'silent';
}

/** What the node itself has said, where a question has failed by that. */
export const getNodeError = (failure: unknown): NodeError | undefined =>
  (failure as { info?: { error?: NodeError } } | undefined)?.info?.error;

/** The same error as geth would tell it. */
export function toGethError(error: NodeError, method: string): NodeError {
  const refusal = isByContract(error, method) ? undefined : findRefusal(error);
  return refusal ? { ...error, message: refusal } : error;
}

/** Whether a payment was refused since the node has it. */
export const isAlreadyKnown = (failure: unknown): boolean => {
  const words = readWords(getNodeError(failure) ?? {});
  return ALREADY_KNOWN.test(words) && !/revert/i.test(words);
};

/**
 * Whether a payment may leave once the one before it is mined. Nodes let an account that has code (EIP-7702) wait with
 * one transaction at a time.
 */
export const isBehindAnother = (failure: unknown): boolean => {
  const words = readWords(getNodeError(failure) ?? {});
  return /delegated account|delegator|delegation/i.test(words) && !BY_CONTRACT.test(words);
};

/** Whether a node doesn't know the state that counts what waits to be mined. */
export const isUnknownPending = (error: NodeError): boolean =>
  /(unsupported|unknown|invalid|unrecogni[sz]ed|not supported).{0,60}\bpending\b|\bpending\b.{0,60}(unsupported|unknown|invalid|not supported)/i.test(
    readWords(error),
  );

/** Whether an error is about many questions at once, and not about any one of them. */
export const isAboutBatch = (error: NodeError): boolean =>
  /\bbatch|\barray\b/i.test(readWords(error));
