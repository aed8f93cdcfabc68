import { ALLOWED_PROTOCOLS_TO_DEEPLINK } from './linkFilters';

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
