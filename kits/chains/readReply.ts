import { ChainUnavailableError, UnservedError } from './ChainUnavailableError';
import { isAboutBatch, type NodeError, readNodeError, readStatus, SENDING } from './nodeError';

export interface Question {
  readonly id: number;
  readonly method: string;
}

/** If the chain refuses the request, `error` is the node's original error. */
export type Answer =
  | { id: number; result: unknown }
  | { id: number; error: NodeError | ChainUnavailableError; isWorthAnotherTry?: boolean };

/** An HTTP response. `body` is parsed JSON, or text if it isn't JSON. */
export interface Reply {
  status: number;
  body: unknown;
}

interface ResponseFields {
  id?: unknown;
  result?: unknown;
  error?: unknown;
}

const isObject = (value: unknown): value is ResponseFields =>
  typeof value === 'object' && value !== null;

/** Some servers in front of a node send plain text as `error`. That isn't a JSON-RPC error. */
const readError = (told: unknown): NodeError | undefined =>
  isObject(told) && isObject(told.error) ? (told.error as NodeError) : undefined;

/** Whether a node answered none of the requests because the batch is too large. */
export function refusesBatch({ status, body }: Reply): boolean {
  if (status === 413) return true;
  if (Array.isArray(body)) {
    const errors = body.map(readError);
    return errors.every(error => error && (errors.length === 1 || isAboutBatch(error)));
  }
  const error = readError(body);
  if (!error) return isAboutBatch({ message: body });
  if (isAboutBatch(error)) return true;
  // Errors about access or load don't count: they would hit smaller batches, too.
  return ['refused', 'unserved'].includes(readNodeError(error, SENDING, status));
}

/**
 * Finds the answer to each question by its id, or by its position if it has no id. A result counts whatever the HTTP
 * status.
 */
export function readReply(
  chainId: number,
  questions: readonly Question[],
  { status, body }: Reply,
): Answer[] {
  const findAnswer = ({ id }: Question, index: number): unknown => {
    if (questions.length === 1) return [body].flat()[0];
    // A single error in place of the list applies to all questions.
    if (!Array.isArray(body)) return readError(body) && body;
    const own = body.find(told => isObject(told) && String(told.id) === String(id));
    return own ?? (isObject(body[index]) && body[index].id == null ? body[index] : undefined);
  };
  return questions.map((question, index) =>
    readAnswer(chainId, question, { status, body: findAnswer(question, index) }),
  );
}

/**
 * Transactions are never repeated here: only the sender knows whether they may still be broadcast. Heavy requests are
 * repeated only after HTTP 429: after any other error they would fail again.
 */
const isWorthAnotherTry = (method: string, status: number): boolean =>
  method !== SENDING && (status === 429 || !HEAVY.includes(method));
const HEAVY = ['eth_getLogs', 'eth_simulateV1'];

function readAnswer(chainId: number, { id, method }: Question, { status, body }: Reply): Answer {
  const error = readError(body);
  if (!error && isObject(body) && body.result !== undefined) return { id, result: body.result };
  const meaning = error ? readNodeError(error, method, status) : readStatus(status, method);
  if (error && meaning === 'refused') return { id, error };
  // dApps get this error. With an HTTP error status, it may come from a server in front of the node, which may quote
  // the API key. Then it is left out.
  const told = status < 400 ? error : undefined;
  if (meaning === 'unserved') {
    return { id, error: new UnservedError(chainId, `doesn't serve ${method}`, told) };
  }
  const isBusy = meaning === 'busy';
  const refusal = status < 400 ? 'gave no usable answer' : `refused with status ${status}`;
  const reason = isBusy ? 'is asked too often, or some blocks behind' : refusal;
  return {
    id,
    error: new ChainUnavailableError(chainId, reason, told),
    isWorthAnotherTry: isBusy && isWorthAnotherTry(method, status),
  };
}
