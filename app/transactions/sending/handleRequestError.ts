import appLabels from 'app/design-system/labels/appLabels';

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

const TAKEN = ['NONCE_EXPIRED', 'REPLACEMENT_UNDERPRICED'];

/** Whether the chain has another transaction with the same nonce. */
export const isNonceTaken = (error: unknown): boolean =>
  TAKEN.includes(String(toRecord(error).code));

/**
 * Says why a transaction or a signature failed; nothing when the user refused it. `wasTried` tells that the
 * same payment was refused before: if its nonce is taken now, that was most likely by itself.
 */
export function handleRequestError(error: unknown, wasTried = false): void {
  const isTaken = toRecord(error).code === 'NONCE_EXPIRED';
  const content = wasTried && isTaken ? texts.mayBeSent : describeRequestError(error);
  if (content) Toast.arise({ content, intent: 'danger' });
}

export function describeRequestError(error: unknown): string | undefined {
  const { data, ...own } = toRecord(error);
  const code = data?.cause?.code ?? own.code;
  if (String(code) === USER_REJECTED) return undefined;

  const nodeError = data?.error;
  if (isServerError(nodeError?.code ?? own.error?.code)) {
    return nodeError?.message ? `RPC error: ${nodeError.message}` : texts.node;
  }
  if (code === 'NONCE_EXPIRED') return texts.nonceTooLow;
  const message = String(data?.cause?.message ?? own.message ?? '');
  return message.includes('transaction underpriced') ? texts.underpriced : texts.general;
}

function toRecord(error: unknown): RequestError {
  if (typeof error !== 'object' || error === null) return {};
  const { code, message, data, error: inner } = error as RequestError;
  return { code, message, data: data ?? undefined, error: inner ?? undefined };
}
