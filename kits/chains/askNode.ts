/** Where a chain is asked. */
export interface ChainNode {
  readonly chainId: number;
  /** May hold a person's own key: it never gets into an error or a log. */
  readonly rpcUrl: string;
  readonly headers: Readonly<Record<string, string>>;
  /** How long an answer may take. */
  readonly limitMs: number;
}

export class ChainUnavailableError extends Error {
  readonly chainId: number;

  constructor(chainId: number, reason: string) {
    super(`Chain ${chainId} ${reason}`);
    this.chainId = chainId;
  }
}

const PAUSES_WHEN_BUSY_MS = [250, 500, 1000, 2000];

/** Sends one JSON-RPC body. Gives up after the node's limit, however the connection behaves. */
export async function askNode(node: ChainNode, payload: object): Promise<object> {
  const { chainId, limitMs } = node;
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), limitMs);
  try {
    const response = await post(node, JSON.stringify(payload), limit.signal);
    if (!response.ok) {
      throw new ChainUnavailableError(chainId, `refused with status ${response.status}`);
    }
    const answer: unknown = await response.json();
    if (typeof answer === 'object' && answer !== null) return answer;
  } catch (error) {
    if (error instanceof ChainUnavailableError) throw error;
    if (limit.signal.aborted) {
      throw new ChainUnavailableError(chainId, `gave no answer within ${limitMs} ms`);
    }
    // The caught error is no cause here: it may quote the node's address.
  } finally {
    clearTimeout(timer);
  }
  throw new ChainUnavailableError(chainId, 'gave no usable answer');
}

async function post(node: ChainNode, body: string, signal: AbortSignal): Promise<Response> {
  const { url, authorization } = splitCredentials(node.rpcUrl);
  const headers = { 'content-type': 'application/json', ...authorization, ...node.headers };
  const send = () => fetch(url, { method: 'POST', headers, body, signal });
  let response = await send();
  for (const pause of PAUSES_WHEN_BUSY_MS) {
    if (response.status !== 429) break;
    await new Promise(resolve => setTimeout(resolve, pause));
    response = await send();
  }
  return response;
}

/** `fetch` refuses an address with a name and password in it: they travel in a header instead. */
function splitCredentials(rpcUrl: string) {
  const url = new URL(rpcUrl);
  if (!url.username && !url.password) return { url: rpcUrl };
  const credentials = [url.username, url.password].map(decodeURIComponent).join(':');
  url.username = '';
  url.password = '';
  return { url: url.href, authorization: { authorization: `Basic ${btoa(credentials)}` } };
}
