import type { ClientMetadata } from './ActionQueue';
import { readHost, toSite } from './Session';
import { ConnectMethod } from './vocabulary';

export interface RequestOptions<Metadata extends ClientMetadata = ClientMetadata> {
  /** The dApp's current chain. */
  chainId: number;
  connectMethod: ConnectMethod;
  clientMetadata: Metadata;
  /** Set if the request came by WalletConnect. */
  wcSessionTopic?: string;
  /** When the dApp stops waiting for the response, in milliseconds since the epoch. */
  expiresAt?: number;
  /** Aborted when the user leaves the page. The request is then withdrawn. */
  signal?: AbortSignal;
  /** Awaited once the user has agreed to a transaction, before it is sent. */
  beforeSending?: () => Promise<void>;
}

/**
 * Whether a request comes from a page in the wallet's browser, which knows the page's real URL. A WalletConnect peer
 * can claim any URL, even if it was connected from a page in the wallet's browser.
 */
export const isPage = ({ connectMethod, wcSessionTopic }: RequestOptions): boolean =>
  connectMethod === ConnectMethod.INJECTED && wcSessionTopic === undefined;

/**
 * Identifies the site or peer whose requests are limited together. For a page, it is also the stored id of its session.
 */
export const toCallerId = (options: RequestOptions): string =>
  isPage(options)
    ? `page-${toSite(readHost(options.clientMetadata.url))}`
    : `peer-${options.wcSessionTopic}`;
