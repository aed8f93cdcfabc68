import type { PageMessage } from 'app/platform/webView/types';
import { NEED_APPROVAL_METHODS, RPC_METHODS, type RpcAnswer, readPersonalSign } from 'kits/dapp';
import { z } from 'zod';
import { isPageAddress } from './uris';

export const WebCoreMessageType = {
  GetMetadataRequest: 'kestrel-wallet-get-metadata',
  JsonRpcRequest: 'json-rpc',
} as const;

// A path alone would lead to the wallet itself.
const $icon = z
  .string()
  .optional()
  .transform(icon => (icon && isPageAddress(icon) ? icon : undefined));

/** What a page posts to the wallet. Its origin is the page's own word for it. */
const $webCoreMessage = z.discriminatedUnion('type', [
  z.object({
    type: z.literal(WebCoreMessageType.JsonRpcRequest),
    origin: z.string(),
    // The engine reads the request itself, and answers one that is none.
    payload: z.looseObject({ method: z.unknown().optional(), params: z.unknown().optional() }),
  }),
  z.object({
    type: z.literal(WebCoreMessageType.GetMetadataRequest),
    origin: z.string(),
    payload: z.object({ name: z.string(), url: z.string(), icon: $icon }),
  }),
]);

/** What a page asks or tells. Whoever gives another origin than the page's doesn't speak for the page. */
export function readPageMessage({
  url,
  data,
}: PageMessage): z.output<typeof $webCoreMessage> | undefined {
  try {
    const message = $webCoreMessage.parse(JSON.parse(data));
    return message.origin === new URL(url).origin ? message : undefined;
  } catch (error) {
    Log.error('[WebCore] onMessage() | error: ', error);
    return undefined;
  }
}

export const WalletEventType = {
  JSON_RPC_RESPONSE: 'walletJsonRpcResponse',
  ACCOUNTS_CHANGED: 'walletAccountsChanged',
  CHAIN_CHANGED: 'walletChainChanged',
} as const;

/** What the wallet posts to a page. */
export type WalletEventMessage = { isWalletEvent: true } & (
  | { type: typeof WalletEventType.JSON_RPC_RESPONSE; data: RpcAnswer }
  /** The active account first; none once the session has ended. */
  | { type: typeof WalletEventType.ACCOUNTS_CHANGED; data: string[] }
  | { type: typeof WalletEventType.CHAIN_CHANGED; data: number }
);

/** Methods that have the page's address looked up first. */
export const NEED_SCAN_JSON_RPC_METHODS: readonly string[] = [
  ...NEED_APPROVAL_METHODS,
  'eth_requestAccounts',
];

const ADDRESS_PLACES = new Map<unknown, (params: unknown[]) => unknown>([
  [RPC_METHODS.SEND_TRANSACTION, ([transaction]) => Object(transaction).from],
  [RPC_METHODS.SIGN, ([address]) => address],
  [RPC_METHODS.SIGN_TYPED_DATA, ([address]) => address],
  [RPC_METHODS.SIGN_TYPED_DATA_V4, ([address]) => address],
  [RPC_METHODS.PERSONAL_SIGN, params => readPersonalSign(params)[0]],
]);

/** The account that a request names: whatever the page wrote in its place, and null where there is no such place. */
export function extractAddressFromRpcRequest({
  method,
  params,
}: {
  method?: unknown;
  params?: unknown;
}): unknown {
  const read = ADDRESS_PLACES.get(method);
  return read ? read(Array.isArray(params) ? params : []) : null;
}

/**
 * Posts a message to the page that is shown if it is still one of that origin: the user may have gone
 * elsewhere meanwhile. A page can put its own function in place of `postMessage`, but not of `location`.
 */
export function toPostScript(message: WalletEventMessage, origin: string): string {
  const target = JSON.stringify(origin);
  return `if (location.origin === ${target}) window.postMessage(${JSON.stringify(message)}, ${target});true;`;
}
