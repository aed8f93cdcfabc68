import {
  CHAIN_LOGOS_URL,
  CHAIN_SERVICES_URL,
  IMAGE_STORE_URL,
  KESTREL_SERVICES_URL,
  LARKSPUR_SERVICES_URL,
  WALLET_MANAGER_URL,
} from 'app/core/config/buildConfig';

interface ChainUrls {
  rpcUrl: string;
  explorerUrl: string;
}

/** The URLs of a network whose services Kestrel runs itself. */
function ownServices(base: string) {
  return {
    rpcUrl: `${base}/rpc`,
    freeGasRpcUrl: `${base}/free-gas-rpc`,
    explorerUrl: `${base}/explorer`,
  };
}

/** The public services of a chain. If the build sets `CHAIN_SERVICES_URL`, that server replaces them. */
function publicServices(chainId: number, rpcUrl: string, explorerUrl: string): ChainUrls {
  if (!CHAIN_SERVICES_URL) return { rpcUrl, explorerUrl };
  const base = `${CHAIN_SERVICES_URL}/${chainId}`;
  return { rpcUrl: `${base}/rpc`, explorerUrl: `${base}/explorer` };
}

export const chainUrls = {
  kestrel: ownServices(KESTREL_SERVICES_URL),
  larkspur: ownServices(LARKSPUR_SERVICES_URL),
  bscTestnet: publicServices(
    97,
    'https://data-seed-prebsc-1-s1.bnbchain.org:8545',
    'https://testnet.bscscan.com',
  ),
  mumbai: publicServices(
    80001,
    'https://rpc-mumbai.maticvigil.com',
    'https://mumbai.polygonscan.com',
  ),
  polygon: publicServices(137, 'https://polygon-bor-rpc.publicnode.com', 'https://polygonscan.com'),
  ethereum: publicServices(1, 'https://ethereum-rpc.publicnode.com', 'https://etherscan.io'),
  bsc: publicServices(56, 'https://bsc-dataseed.bnbchain.org', 'https://bscscan.com'),
  arbitrum: publicServices(42161, 'https://arb1.arbitrum.io/rpc', 'https://arbiscan.io'),
  base: publicServices(
    8453,
    `${WALLET_MANAGER_URL}/proxy/public/v1/base-mainnet/rpc`,
    'https://basescan.org',
  ),
};

export const chainLogoUrl = (name: string): string => `${CHAIN_LOGOS_URL}/chains/${name}.svg`;
export const coinLogoUrl = (symbol: string): string => `${CHAIN_LOGOS_URL}/tokens/${symbol}.svg`;

/** The URL of a chain's logo in the image store, in colours or for use on a plain background. */
export const storedLogoUrl = (chainId: number, type: 'colorful' | 'plain'): string =>
  `${IMAGE_STORE_URL}/wallet/logo/chains/${type === 'plain' ? 'plain/' : ''}${chainId}.png`;
