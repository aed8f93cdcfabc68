import type { PageMessage } from 'app/platform/webView/types';
import { NEED_APPROVAL_METHODS, RPC_METHODS, type RpcAnswer, readPersonalSign } from 'kits/dapp';
import { z } from 'zod';
import { isPageAddress } from './uris';

export const WebCoreMessageType = {
  GetMetadataRequest: 'kestrel-wallet-get-metadata',
  JsonRpcRequest: 'json-rpc',
} as const;

// A relative URL would lead to the wallet's own server.
const $icon = z
  .string()
  .optional()
  .transform(icon => (icon && isPageAddress(icon) ? icon : undefined));

/** What a page posts to the wallet. `origin` is only the page's claim. */
const $webCoreMessage = z.discriminatedUnion('type', [
  z.object({
    type: z.literal(WebCoreMessageType.JsonRpcRequest),
    origin: z.string(),
    // The engine validates the request, and answers an invalid one with an error.
    payload: z.looseObject({ method: z.unknown().optional(), params: z.unknown().optional() }),
  }),
  z.object({
    type: z.literal(WebCoreMessageType.GetMetadataRequest),
    origin: z.string(),
    payload: z.object({ name: z.string(), url: z.string(), icon: $icon }),
  }),
]);

/**
 * Parses what a page has posted. `undefined` if it is invalid, or if the claimed origin isn't that of the page's URL.
 */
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
  /** The active account comes first. Empty once the session has ended. */
  | { type: typeof WalletEventType.ACCOUNTS_CHANGED; data: string[] }
  | { type: typeof WalletEventType.CHAIN_CHANGED; data: number }
);

/** Before the wallet serves these methods, it scans the page's URL. */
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

/** The account that a request names, unchecked, as the page wrote it. `null` for methods that name none. */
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
 * Creates a script that posts a message to the page in a web view, if that page still has this origin. The user may
 * have left it meanwhile. A page can replace `postMessage`, but not `location`.
 */
export function toPostScript(message: WalletEventMessage, origin: string): string {
  const target = JSON.stringify(origin);
  return `if (location.origin === ${target}) window.postMessage(${JSON.stringify(message)}, ${target});true;`;
}
