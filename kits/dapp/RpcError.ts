import { ChainUnavailableError } from '../chains';
import { getNodeError } from '../chains/nodeError';

/** An error whose code and message are sent to the dApp. */
class RpcError extends Error {
  override name = 'RpcError';
  readonly code: number;

  constructor(code: number, message: string) {
    super(message);
    this.code = code;
  }
}

export const userRejected = () => new RpcError(4001, 'User Rejected Request');
export const unauthorized = () => new RpcError(4100, 'Unauthorized');
export const requestExpired = () => new RpcError(-32_000, 'Request expired');
export const isExpired = (error: unknown) =>
  error instanceof RpcError && error.code === requestExpired().code;
/** Libraries recognise a missing method by this text: don't change it. */
export const unsupportedMethod = (name: string) =>
  new RpcError(4200, `The method "${name}" does not exist / is not available.`);
export const unknownChain = () => new RpcError(4902, 'Unrecognized chain');
export const invalidParams = (reason: string) => new RpcError(-32602, reason);

/** The error that a dApp gets for a failure. Errors of the chain's node are passed on unchanged. */
export function toRpcError(failure: unknown): { code: number; message: string; data?: unknown } {
  if (failure instanceof RpcError) return { code: failure.code, message: failure.message };
  const ofChain = getNodeError(failure);
  if (typeof ofChain?.code === 'number') {
    return { code: ofChain.code, message: String(ofChain.message), data: ofChain.data };
  }
  if (failure instanceof ChainUnavailableError) {
    return { code: 4901, message: 'Chain Disconnected' };
  }
  // The original message could reveal internals of the wallet.
  return { code: -32603, message: 'Internal error' };
}
