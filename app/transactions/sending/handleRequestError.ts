import appLabels from 'app/design-system/labels/appLabels';
import { ChainUnavailableError, UnservedError } from 'kits/chains';
import { LockedError } from 'kits/wallet';
import type { TxRequest } from '../requests/TxRequest';

const texts = appLabels.requestErrors;

const USER_REJECTED = '4001';

/** JSON-RPC keeps these codes for a server's own errors. */
const isServerError = (code: unknown) =>
  code !== undefined && Number(code) >= -32099 && Number(code) <= -32000;

interface Failure {
  code?: unknown;
  message?: unknown;
}

/** What errors of signers, nodes and pages hold, wherever they come from. */
interface RequestError extends Failure {
  error?: Failure;
  data?: { cause?: Failure; error?: Failure };
}

/** Says why a transaction or a signature failed; nothing when the user refused it. */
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
  if (code === 'MAY_BE_SENT') return texts.mayBeSent;
  if (error instanceof UnservedError) return texts.node;
  if (error instanceof ChainUnavailableError) return texts.silent;
  if (error instanceof LockedError) return texts.locked;
  // Who chose no nonce can't mend it: a node that is some blocks behind has named it.
  if (code === 'NONCE_EXPIRED') return isNonceProvisional ? texts.node : texts.nonceTooLow;
  if (code === 'INSUFFICIENT_FUNDS') return texts.unaffordable;
  return explain(String(data?.cause?.message ?? own.message ?? ''), texts.general);
}

/** A node may say anything: what can be mended is told in the wallet's own words, and nothing else. */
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
