import type { WalletPage } from './WalletPage';

type Listener = (value: unknown) => void;

interface RpcRequest {
  method: string;
  params?: unknown;
}

interface PendingRequest {
  method: string;
  resolve(result: unknown): void;
  reject(error: Error): void;
}

interface RpcAnswer {
  id: number;
  result?: unknown;
  error?: { code: number; message: string; data?: unknown };
}

type WalletEvent =
  | { isWalletEvent: true; type: 'walletJsonRpcResponse'; data: RpcAnswer }
  | { isWalletEvent: true; type: 'walletAccountsChanged'; data: string[] }
  | { isWalletEvent: true; type: 'walletChainChanged'; data: number };

/** How the wallet presents itself to pages that list several wallets (EIP-6963). */
interface WalletInfo {
  name: string;
  icon: string;
  rdns: string;
}

const DISCONNECTED = 4900;

/**
 * Installs the wallet's provider in a page, by EIP-1193 and EIP-6963. This runs in the page, not in the app, so it can
 * use only what this file defines. `scripts/pages/writePageScripts.ts` turns the file into text.
 */
export function installProvider(page: WalletPage, wallet: WalletInfo): void {
  page.isInjected = true;

  const pending = new Map<number, PendingRequest>();
  const listeners = new Map<string, Set<Listener>>();
  // A response may arrive after the page has reloaded. The random start makes sure that its id doesn't match a new
  // request.
  let lastId = Math.floor(Math.random() * 2 ** 40);
  let accounts: string | undefined;
  let chainId: string | undefined;

  const emit = (event: string, value: unknown) => {
    for (const listener of [...(listeners.get(event) ?? [])]) {
      // A listener's error belongs to the page. It mustn't stop the other listeners.
      try {
        listener(value);
      } catch (error) {
        setTimeout(() => {
          throw error;
        });
      }
    }
  };

  // Many pages reload on these events, so they are emitted only when the value has changed.
  const hearAccounts = (current: string[]) => {
    const isNews = accounts !== String(current);
    accounts = String(current);
    if (isNews) emit('accountsChanged', current);
  };
  const learnChain = (current: string) => {
    const last = chainId;
    chainId = current;
    if (!last) emit('connect', { chainId: current });
    return last !== current;
  };

  const settle = ({ id, result, error }: RpcAnswer) => {
    const request = pending.get(id);
    if (!request) return;
    pending.delete(id);
    if (error) {
      const { code, message, data } = error;
      request.reject(Object.assign(new Error(message), { code, data }));
      return;
    }
    request.resolve(result);
    if (/^eth_(requestA|a)ccounts$/.test(request.method)) accounts = String(result);
    if (request.method === 'eth_chainId') learnChain(String(result));
  };

  const provider = {
    isConnected: () => Boolean(page.ReactNativeWebView),
    async request({ method, params = [] }: RpcRequest) {
      const channel = page.ReactNativeWebView;
      if (!channel) throw Object.assign(new Error('Disconnected'), { code: DISCONNECTED });
      lastId += 1;
      const id = lastId;
      const payload = { jsonrpc: '2.0', id, method, params };
      const text = JSON.stringify({ type: 'json-rpc', payload, origin: page.origin });
      return new Promise((resolve, reject) => {
        pending.set(id, { method, resolve, reject });
        channel.postMessage(text);
      });
    },
    on(event: string, listener: Listener) {
      listeners.set(event, (listeners.get(event) ?? new Set()).add(listener));
      return provider;
    },
    removeListener(event: string, listener: Listener) {
      listeners.get(event)?.delete(listener);
      return provider;
    },
  };

  page.addEventListener('message', ({ source, data }: MessageEvent<WalletEvent | null>) => {
    // The wallet posts from this same window. A frame in the page could forge a message.
    if (source !== page || data?.isWalletEvent !== true) return;
    if (data.type === 'walletJsonRpcResponse') settle(data.data);
    if (data.type === 'walletAccountsChanged') hearAccounts(data.data);
    if (data.type === 'walletChainChanged') {
      const current = `0x${data.data.toString(16)}`;
      // No `chainChanged` for the first network that an unconnected page learns of: the page would reload for nothing.
      const isFirst = !chainId && !accounts;
      if (learnChain(current) && !isFirst) emit('chainChanged', current);
    }
  });

  // After "Back", an iPhone shows the page as the user left it. Responses that came meanwhile are lost.
  page.addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    for (const [id, { method }] of pending) {
      // A transaction may have been sent. After an error, the user might pay again.
      if (method === 'eth_sendTransaction') continue;
      settle({ id, error: { code: DISCONNECTED, message: 'Disconnected' } });
    }
  });

  // Pages without HTTPS have no randomUUID.
  const hex = [...crypto.getRandomValues(new Uint8Array(16))]
    .map(byte => byte.toString(16).padStart(2, '0'))
    .join('');
  const uuid = hex.replace(/(.{8})(.{4}).(.{3}).(.{3})(.{12})/, '$1-$2-4$3-a$4-$5');
  const detail = Object.freeze({ info: Object.freeze({ uuid, ...wallet }), provider });
  const announce = () =>
    page.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }));
  page.addEventListener('eip6963:requestProvider', announce);

  page.ethereum = provider;
  // For scripts of the page that ran before this one, when there was no provider yet.
  announce();
  page.dispatchEvent(new Event('ethereum#initialized'));
}
