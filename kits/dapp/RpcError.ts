import { ChainUnavailableError } from '../chains';
import { getNodeError } from '../chains/nodeError';

/** A refusal that a dApp understands. */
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
/** By these words libraries know that they have to do without the method. */
export const unsupportedMethod = (name: string) =>
  new RpcError(4200, `The method "${name}" does not exist / is not available.`);
export const unknownChain = () => new RpcError(4902, 'Unrecognized chain');
export const invalidParams = (reason: string) => new RpcError(-32602, reason);

/** What a dApp is told of a failure. What the chain itself answered is passed on as it came. */
export function toRpcError(failure: unknown): { code: number; message: string; data?: unknown } {
  if (failure instanceof RpcError) return { code: failure.code, message: failure.message };
  const ofChain = getNodeError(failure);
  if (typeof ofChain?.code === 'number') {
    return { code: ofChain.code, message: String(ofChain.message), data: ofChain.data };
  }
  if (failure instanceof ChainUnavailableError) {
    return { code: 4901, message: 'Chain Disconnected' };
  }
  // The inner workings of the wallet are nobody else's business.
  return { code: -32603, message: 'Internal error' };
}
