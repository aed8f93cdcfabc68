import appLabels from 'app/design-system/labels/appLabels';
import { ChainUnavailableError } from 'kits/chains';
import { LockedError } from 'kits/wallet';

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
export function handleRequestError(error: unknown): void {
  const content = describeRequestError(error);
  if (content) Toast.arise({ content, intent: 'danger' });
}

export function describeRequestError(error: unknown): string | undefined {
  const { data, ...own } = toRecord(error);
  const code = data?.cause?.code ?? own.code;
  if (String(code) === USER_REJECTED) return undefined;

  const nodeError = data?.error ?? own.error;
  if (isServerError(nodeError?.code)) {
    const reason = toShortLine(nodeError?.message);
    return reason ? appLabels.formatString(texts.nodeBecause, reason) : texts.node;
  }
  if (code === 'MAY_BE_SENT') return texts.mayBeSent;
  if (error instanceof ChainUnavailableError) return texts.silent;
  if (error instanceof LockedError) return texts.locked;
  if (code === 'NONCE_EXPIRED') return texts.nonceTooLow;
  if (code === 'INSUFFICIENT_FUNDS') return texts.unaffordable;
  const message = String(data?.cause?.message ?? own.message ?? '');
  return message.includes('transaction underpriced') ? texts.underpriced : texts.general;
}

const LONGEST_REASON = 80;

/** A node may say anything, at any length. */
function toShortLine(message: unknown): string {
  if (typeof message !== 'string') return '';
  const line = message.slice(0, 1000).replace(/[\p{C}\p{Z}]+/gu, ' ');
  const letters = [...line.trim()];
  if (letters.length <= LONGEST_REASON) return letters.join('');
  return `${letters.slice(0, LONGEST_REASON).join('').trimEnd()}…`;
}

function toRecord(error: unknown): RequestError {
  if (typeof error !== 'object' || error === null) return {};
  const { code, message, data, error: inner } = error as RequestError;
  return { code, message, data: data ?? undefined, error: inner ?? undefined };
}
