import type { ChainConfig } from 'app/chains/ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { useChainConfigByChainId, useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { useSession } from 'app/connections/ui/useSession';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { readHost, type Session, SessionType } from 'kits/dapp';

interface Connection {
  session?: Session;
  /** Empty without an account. */
  address: string;
  chain?: ChainConfig;
}

/** The page's own session. Sessions of dApps on other devices don't count: they may claim any page's URL. */
export function usePageSession(url = ''): Session | undefined {
  const session = useSession({ hostname: readHost(url) });
  return session?.type === SessionType.INJECTED ? session : undefined;
}

/** The account and the network that a page uses: those of its session, or else the wallet's current ones. */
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
