/** The URL schemes that a web page may hand to the system when the server names none. */
export const ALLOWED_PROTOCOLS_TO_DEEPLINK = ['itms-appss:', 'tg:'];

/**
 * WalletConnect's Verify service, which confirms the domain of a page. Kestrel's own pages can't load it: it would
 * confirm the wallet's own domain for them.
 */
export const BLOCKED_HOSTNAMES = ['verify.walletconnect.com', 'verify.walletconnect.org'];

/** The server's common configuration, as far as the app reads it. */
export interface CommonConfig {
  fiat_providers?: { id: string }[];
  urls?: { id: string; url: string }[];
  coinbase_pay_enabled?: boolean;
  allowed_protocols_to_deeplink?: string[];
  bottom_tabs?: { disabled_tabs: string[] };
  enable_quest_coming_soon?: boolean;
  /** The hosts that may call each method of the request engine. */
  whitelistRPC?: Record<string, string[]>;
}

export const DEFAULT_COMMON_CONFIG: CommonConfig = {
  fiat_providers: [],
  urls: [],
  coinbase_pay_enabled: false,
  allowed_protocols_to_deeplink: ALLOWED_PROTOCOLS_TO_DEEPLINK,
  bottom_tabs: { disabled_tabs: [] },
  enable_quest_coming_soon: false,
};

/** The feature flags, which the server sends encrypted. A flag is null if the server says so. */
export interface DecodedConfig {
  disabled_tabs: string[] | null;
  enable_quest_coming_soon: boolean | null;
  hide_all_spotlight: boolean | null;
  disable_nft_portfolio: boolean | null;
  block_nft_transfer: boolean | null;
  disable_home_banner: boolean | null;
}

export const DEFAULT_DECODED_CONFIG: DecodedConfig = {
  disabled_tabs: [],
  enable_quest_coming_soon: false,
  hide_all_spotlight: false,
  disable_nft_portfolio: false,
  block_nft_transfer: false,
  disable_home_banner: false,
};
