import development from './developmentKeys.json' with { type: 'json' };

export type Environment = 'test' | 'staging' | 'production';

// The bundler replaces these expressions with their values, so each must be written out in full.
export const ENV = (process.env.EXPO_PUBLIC_ENV ?? development.ENV) as Environment;
export const WALLET_MANAGER_URL =
  process.env.EXPO_PUBLIC_WALLET_MANAGER_URL ?? development.WALLET_MANAGER_URL;
export const PROXY_API_KEY = process.env.EXPO_PUBLIC_PROXY_API_KEY ?? development.PROXY_API_KEY;
export const EXCHANGE_RATE_URL =
  process.env.EXPO_PUBLIC_EXCHANGE_RATE_URL ?? development.EXCHANGE_RATE_URL;
export const DEVICE_MANAGER_URL =
  process.env.EXPO_PUBLIC_DEVICE_MANAGER_URL ?? development.DEVICE_MANAGER_URL;
/** The service that stores those key shares of Ziveder wallets that aren't on the user's device. */
export const MPC_API_URL = process.env.EXPO_PUBLIC_MPC_API_URL ?? development.MPC_API_URL;
export const MPC_WS_URL = process.env.EXPO_PUBLIC_MPC_WS_URL ?? development.MPC_WS_URL;
/**
 * This service uses a secret for each attempt with a recovery password. With this public key, the wallet checks that it
 * is always the same secret.
 */
export const MPC_PASSWORD_KEY =
  process.env.EXPO_PUBLIC_MPC_PASSWORD_KEY ?? development.MPC_PASSWORD_KEY;
/**
 * For testers, and never used in production: with an email address of this domain and this password, the backup of a
 * new wallet fails.
 */
export const MPC_TEST_DOMAIN =
  process.env.EXPO_PUBLIC_MPC_TEST_DOMAIN ?? development.MPC_TEST_DOMAIN;
export const MPC_TEST_PASSWORD =
  process.env.EXPO_PUBLIC_MPC_TEST_PASSWORD ?? development.MPC_TEST_PASSWORD;
/** A watch-only address that test builds suggest to testers. If empty, they suggest none. */
export const TEST_VIEW_ADDRESS =
  process.env.EXPO_PUBLIC_TEST_VIEW_ADDRESS ?? development.TEST_VIEW_ADDRESS;
/** The page on which the owners of Ziveder wallets sign in, and the wallet's client id there. */
export const SSO_URL = process.env.EXPO_PUBLIC_SSO_URL ?? development.SSO_URL;
export const SSO_CLIENT_ID = process.env.EXPO_PUBLIC_SSO_CLIENT_ID ?? development.SSO_CLIENT_ID;
/** The service that deletes the accounts of Ziveder wallets, and can cancel a deletion. */
export const ACCOUNT_SERVICE_URL =
  process.env.EXPO_PUBLIC_ACCOUNT_SERVICE_URL ?? development.ACCOUNT_SERVICE_URL;
/** The page that shows users which devices are signed in to their account. */
export const ACCOUNT_WEB_URL =
  process.env.EXPO_PUBLIC_ACCOUNT_WEB_URL ?? development.ACCOUNT_WEB_URL;
/** Decrypts the PIN that older versions of the app stored behind biometrics. */
export const LEGACY_ENCRYPTION_KEY =
  process.env.EXPO_PUBLIC_LEGACY_ENCRYPTION_KEY ?? development.LEGACY_ENCRYPTION_KEY;
export const SENTRY_DSN = process.env.EXPO_PUBLIC_SENTRY_DSN ?? development.SENTRY_DSN;
/** The analytics collector. Without its key, no events are sent. */
export const TRACKING_URL = process.env.EXPO_PUBLIC_TRACKING_URL ?? development.TRACKING_URL;
export const TRACKING_API_KEY =
  process.env.EXPO_PUBLIC_TRACKING_API_KEY ?? development.TRACKING_API_KEY;
/** Logs each analytics event if this is "true". It has no effect as long as `Logger.ts` writes nothing. */
export const ENABLE_EVENT_DEBUG_LOG =
  (process.env.EXPO_PUBLIC_ENABLE_EVENT_DEBUG_LOG ?? development.ENABLE_EVENT_DEBUG_LOG) === 'true';
export const FEATURE_FLAG_KEY_SUFFIX =
  process.env.EXPO_PUBLIC_FEATURE_FLAG_KEY_SUFFIX ?? development.FEATURE_FLAG_KEY_SUFFIX;
export const CURRENCY_FLAGS_URL =
  process.env.EXPO_PUBLIC_CURRENCY_FLAGS_URL ?? development.CURRENCY_FLAGS_URL;
export const CIRCLE_FLAGS_URL =
  process.env.EXPO_PUBLIC_CIRCLE_FLAGS_URL ?? development.CIRCLE_FLAGS_URL;
export const KESTREL_SERVICES_URL =
  process.env.EXPO_PUBLIC_KESTREL_SERVICES_URL ?? development.KESTREL_SERVICES_URL;
export const LARKSPUR_SERVICES_URL =
  process.env.EXPO_PUBLIC_LARKSPUR_SERVICES_URL ?? development.LARKSPUR_SERVICES_URL;
/**
 * A server that replaces the public nodes and explorers of all chains but Kestrel and Larkspur. The paths for chain 56
 * are `/56/rpc` and `/56/explorer`. If empty, the public ones are used.
 */
export const CHAIN_SERVICES_URL =
  process.env.EXPO_PUBLIC_CHAIN_SERVICES_URL ?? development.CHAIN_SERVICES_URL;
/** The wallet's public home page. Scans of the wallet's own transactions name it as the site. */
export const WALLET_HOMEPAGE_URL =
  process.env.EXPO_PUBLIC_WALLET_HOMEPAGE_URL ?? development.WALLET_HOMEPAGE_URL;
/** The site of Kestrel's own pages that open inside the app, such as discovery and quests. */
export const DISCOVERY_URL = process.env.EXPO_PUBLIC_DISCOVERY_URL ?? development.DISCOVERY_URL;
/** Shows visitors of Kestrel's own pages a challenge in a frame, to prove that they are human. */
export const CHALLENGE_URL = process.env.EXPO_PUBLIC_CHALLENGE_URL ?? development.CHALLENGE_URL;
export const CHAIN_LOGOS_URL =
  process.env.EXPO_PUBLIC_CHAIN_LOGOS_URL ?? development.CHAIN_LOGOS_URL;
/** The image store with the logos of chains, by chain id. */
export const IMAGE_STORE_URL =
  process.env.EXPO_PUBLIC_IMAGE_STORE_URL ?? development.IMAGE_STORE_URL;
/** The contract on the Kestrel chain that resolves KNS names. */
export const KNS_RESOLVER_ADDRESS =
  process.env.EXPO_PUBLIC_KNS_RESOLVER_ADDRESS ?? development.KNS_RESOLVER_ADDRESS;
/** The NFT collection of the KNS names. */
export const KNS_COLLECTION_ADDRESS =
  process.env.EXPO_PUBLIC_KNS_COLLECTION_ADDRESS ?? development.KNS_COLLECTION_ADDRESS;
/** Serves IPFS files at its path "/ipfs/". */
export const IPFS_GATEWAY_URL =
  process.env.EXPO_PUBLIC_IPFS_GATEWAY_URL ?? development.IPFS_GATEWAY_URL;
/**
 * Where NFTs on the Kestrel and Larkspur chains are traded: on the marketplace, or on the game's own site for the
 * game's NFTs.
 */
export const KESTREL_MARKETPLACE_URL =
  process.env.EXPO_PUBLIC_KESTREL_MARKETPLACE_URL ?? development.KESTREL_MARKETPLACE_URL;
export const LARKSPUR_MARKETPLACE_URL =
  process.env.EXPO_PUBLIC_LARKSPUR_MARKETPLACE_URL ?? development.LARKSPUR_MARKETPLACE_URL;
export const KESTREL_GAME_URL =
  process.env.EXPO_PUBLIC_KESTREL_GAME_URL ?? development.KESTREL_GAME_URL;
export const LARKSPUR_GAME_URL =
  process.env.EXPO_PUBLIC_LARKSPUR_GAME_URL ?? development.LARKSPUR_GAME_URL;
/** The search engine for texts that are typed into the address bar, at its path "/search". */
export const SEARCH_URL = process.env.EXPO_PUBLIC_SEARCH_URL ?? development.SEARCH_URL;
/** Icons of sites by their hosts, at its path "/s2/favicons". */
export const FAVICON_URL = process.env.EXPO_PUBLIC_FAVICON_URL ?? development.FAVICON_URL;
/** Origins of the first-party sites that the wallet's browser treats specially. */
export const BRIDGE_URL = process.env.EXPO_PUBLIC_BRIDGE_URL ?? development.BRIDGE_URL;
export const SWAP_URL = process.env.EXPO_PUBLIC_SWAP_URL ?? development.SWAP_URL;
export const CHAIN_APP_URL = process.env.EXPO_PUBLIC_CHAIN_APP_URL ?? development.CHAIN_APP_URL;
export const ACCOUNTS_URL = process.env.EXPO_PUBLIC_ACCOUNTS_URL ?? development.ACCOUNTS_URL;
/** Origins of the wallet's universal links, without a slash at the end. */
export const UNIVERSAL_LINK_PREFIX =
  process.env.EXPO_PUBLIC_UNIVERSAL_LINK_PREFIX ?? development.UNIVERSAL_LINK_PREFIX;
export const STAGING_UNIVERSAL_LINK_PREFIX =
  process.env.EXPO_PUBLIC_STAGING_UNIVERSAL_LINK_PREFIX ??
  development.STAGING_UNIVERSAL_LINK_PREFIX;
export const FURTHER_LINK_PREFIX =
  process.env.EXPO_PUBLIC_FURTHER_LINK_PREFIX ?? development.FURTHER_LINK_PREFIX;
/** Shows documents that a phone's web view can't, at its path "/gview". */
export const DOCUMENT_VIEWER_URL =
  process.env.EXPO_PUBLIC_DOCUMENT_VIEWER_URL ?? development.DOCUMENT_VIEWER_URL;
export const WALLETCONNECT_PROJECT_ID =
  process.env.EXPO_PUBLIC_WALLETCONNECT_PROJECT_ID ?? development.WALLETCONNECT_PROJECT_ID;
/** The WalletConnect relay, which connects the wallet with dApps on other devices. Empty: WalletConnect's own relay. */
export const WALLETCONNECT_RELAY_URL =
  process.env.EXPO_PUBLIC_WALLETCONNECT_RELAY_URL ?? development.WALLETCONNECT_RELAY_URL;
/** Verifies the origins of dApps. Empty: WalletConnect's own service. */
export const WALLETCONNECT_VERIFY_URL =
  process.env.EXPO_PUBLIC_WALLETCONNECT_VERIFY_URL ?? development.WALLETCONNECT_VERIFY_URL;
/** Signs the orders that the wallet passes on to sellers of crypto. It must be the service that these sellers know. */
export const PURCHASE_SERVICE_URL =
  process.env.EXPO_PUBLIC_PURCHASE_SERVICE_URL ?? development.PURCHASE_SERVICE_URL;
/** Serves the pages of all sellers of crypto, each under the seller's id. If empty, each seller's own page is used. */
export const BUY_PAGES_URL = process.env.EXPO_PUBLIC_BUY_PAGES_URL ?? development.BUY_PAGES_URL;
export const MOONPAY_API_KEY =
  process.env.EXPO_PUBLIC_MOONPAY_API_KEY ?? development.MOONPAY_API_KEY;
export const RAMP_API_KEY = process.env.EXPO_PUBLIC_RAMP_API_KEY ?? development.RAMP_API_KEY;
export const ONMETA_API_KEY = process.env.EXPO_PUBLIC_ONMETA_API_KEY ?? development.ONMETA_API_KEY;
export const TRANSAK_API_KEY =
  process.env.EXPO_PUBLIC_TRANSAK_API_KEY ?? development.TRANSAK_API_KEY;
export const COINBASE_PAY_APP_ID =
  process.env.EXPO_PUBLIC_COINBASE_PAY_APP_ID ?? development.COINBASE_PAY_APP_ID;
export const BINANCE_PAY_URL =
  process.env.EXPO_PUBLIC_BINANCE_PAY_URL ?? development.BINANCE_PAY_URL;
/** The server of the Google Drive API. */
export const GOOGLE_API_URL = process.env.EXPO_PUBLIC_GOOGLE_API_URL ?? development.GOOGLE_API_URL;
/** The wallet's pages in the app stores. */
export const APP_STORE_URL = process.env.EXPO_PUBLIC_APP_STORE_URL ?? development.APP_STORE_URL;
export const PLAY_STORE_URL = process.env.EXPO_PUBLIC_PLAY_STORE_URL ?? development.PLAY_STORE_URL;

export const DEVICE_MANAGER_PUBLIC_URL = `${DEVICE_MANAGER_URL}/device-manager/v1/public/devices/wallet`;
