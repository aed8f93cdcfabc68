/** The feature flags that the server sends enciphered. A flag may be null when the server says so. */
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
