import type { ChainConfig } from 'app/chains/ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { useChainConfigByChainId, useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { useSession } from 'app/connections/ui/useSession';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { readHost, type Session, SessionType } from 'kits/dapp';

interface Connection {
  session?: Session;
  /** An empty text without any account. */
  address: string;
  chain?: ChainConfig;
}

/** A dApp on another device may give any page's address as its own: its session isn't the page's. */
export function usePageSession(url = ''): Session | undefined {
  const session = useSession({ hostname: readHost(url) });
  return session?.type === SessionType.INJECTED ? session : undefined;
}

/** With which account and on which network a page works: its session's, or else the wallet's current ones. */
export function useConnection(url?: string): Connection {
  const owner = useOwnerAddress();
  const current = useCurrentChainConfig();
  const session = usePageSession(url);
  const chainId = session?.chainIds[0];
  const chosen = useChainConfigByChainId(chainId ?? 0) ?? DEFAULT_KESTREL_CHAIN_CONFIG;
  return {
    session,
    address: session?.accounts[0] ?? owner,
    chain: chainId === undefined ? current : chosen,
  };
}
