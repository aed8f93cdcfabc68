export interface RpcRequest {
  readonly id?: unknown;
  readonly method?: string;
}

/** The requests in a JSON-RPC body, single or batch. Empty for any other body. */
export function parseRpcRequests(body: string): RpcRequest[] {
  try {
    const parsed: unknown = JSON.parse(body);
    const list = Array.isArray(parsed) ? parsed : [parsed];
    return list.filter(item => typeof item === 'object' && item !== null);
  } catch {
    return [];
  }
}

export function findRpcMethods(body: string): string[] {
  return parseRpcRequests(body).flatMap(({ method }) => method ?? []);
}
