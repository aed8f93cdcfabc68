/** A refusal that a dApp understands. */
export class RpcError extends Error {
  override name = 'RpcError';
  readonly code: number;

  constructor(code: number, message: string) {
    super(message);
    this.code = code;
  }
}

export const userRejected = () => new RpcError(4001, 'User Rejected Request');
export const unauthorized = () => new RpcError(4100, 'Unauthorized');
export const unsupportedMethod = () => new RpcError(4200, 'Unsupported Method');
export const unknownChain = () => new RpcError(4902, 'Unrecognized chain');
export const invalidParams = (reason: string) => new RpcError(-32602, reason);

/** What a dApp is told of a failure. What the chain itself answered is passed on as it came. */
export function toRpcError(error: unknown): { code: number; message: string; data?: unknown } {
  const { code, message, info } = (error ?? {}) as {
    code?: unknown;
    message?: unknown;
    info?: { error?: { code?: unknown; message?: unknown; data?: unknown } };
  };
  const ofChain = info?.error;
  if (typeof ofChain?.code === 'number') {
    return { code: ofChain.code, message: String(ofChain.message), data: ofChain.data };
  }
  if (typeof code === 'number') return { code, message: String(message) };
  // The inner workings of the wallet are nobody else's business.
  return { code: -32603, message: 'Internal error' };
}
