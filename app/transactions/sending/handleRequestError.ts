import appLabels from 'app/design-system/labels/appLabels';
import { ChainUnavailableError, UnservedError } from 'kits/chains';
import { LockedError } from 'kits/wallet';
import type { TxRequest } from '../requests/TxRequest';

const texts = appLabels.requestErrors;

const USER_REJECTED = '4001';
const INVALID_PARAMS = -32602;

/** JSON-RPC reserves -32099 to -32000 for server errors. */
const isServerError = (code: unknown) =>
  code !== undefined && Number(code) >= -32099 && Number(code) <= -32000;

interface Failure {
  code?: unknown;
  message?: unknown;
}

/** The fields in which signers, nodes and pages put their errors. */
interface RequestError extends Failure {
  error?: Failure;
  data?: { cause?: Failure; error?: Failure };
}

/** Shows a toast that says why a transaction or a signature failed, unless the user rejected it. */
export function handleRequestError(
  error: unknown,
  request?: Pick<TxRequest, 'isNonceProvisional'>,
): void {
  const content = describeRequestError(error, request?.isNonceProvisional);
  if (content) Toast.arise({ content, intent: 'danger' });
}

function describeRequestError(error: unknown, isNonceProvisional?: boolean): string | undefined {
  const { data, ...own } = toRecord(error);
  const code = data?.cause?.code ?? own.code;
  if (String(code) === USER_REJECTED) return undefined;

  const nodeError = data?.error ?? own.error;
  if (isServerError(nodeError?.code)) return explain(String(nodeError?.message ?? ''));
  // Not `nodeError.code`: a node may refuse the user's own payment with the same code.
  if (code === INVALID_PARAMS) return texts.invalidRequest;
  if (code === 'MAY_BE_SENT') return texts.mayBeSent;
  if (error instanceof UnservedError) return texts.node;
  if (error instanceof ChainUnavailableError) return texts.silent;
  if (error instanceof LockedError) return texts.locked;
  // If the user chose no nonce, a lagging node suggested this one, and the user can't correct it.
  if (code === 'NONCE_EXPIRED') return isNonceProvisional ? texts.node : texts.nonceTooLow;
  if (code === 'INSUFFICIENT_FUNDS') return texts.unaffordable;
  return explain(String(data?.cause?.message ?? own.message ?? ''), texts.general);
}

/**
 * Never shows the node's own text: it could contain anything. Errors that the user can correct have texts of their own.
 */
function explain(reason: string, otherwise = texts.node): string {
  if (reason.includes('transaction underpriced')) return texts.underpriced;
  if (reason.includes('intrinsic gas too low')) return texts.lowGasLimit;
  return otherwise;
}

function toRecord(error: unknown): RequestError {
  if (typeof error !== 'object' || error === null) return {};
  const { code, message, data, error: inner } = error as RequestError;
  return { code, message, data: data ?? undefined, error: inner ?? undefined };
}
