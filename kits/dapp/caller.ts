import type { ClientMetadata } from './ActionQueue';
import { readHost, toSite } from './Session';
import { ConnectMethod } from './vocabulary';

export interface RequestOptions<Metadata extends ClientMetadata = ClientMetadata> {
  /** The chain on which the dApp works. */
  chainId: number;
  connectMethod: ConnectMethod;
  clientMetadata: Metadata;
  /** Of a request that came by WalletConnect. */
  wcSessionTopic?: string;
  /** When the dApp stops waiting for the answer, in milliseconds. */
  expiresAt?: number;
  /** Aborted when the page that asks is gone: nobody is asked for it any more. */
  signal?: AbortSignal;
  /** Awaited once the user has agreed to a transaction, before it is sent. */
  beforeSending?: () => Promise<void>;
}

/**
 * A page is what its address says, which the wallet knows itself. A peer may call itself anything, also when
 * a page of the wallet has brought them together.
 */
export const isPage = ({ connectMethod, wcSessionTopic }: RequestOptions): boolean =>
  connectMethod === ConnectMethod.INJECTED && wcSessionTopic === undefined;

/** Whose requests wait for each other. */
export const toCaller = (options: RequestOptions): string =>
  isPage(options)
    ? `page-${toSite(readHost(options.clientMetadata.url))}`
    : `peer-${options.wcSessionTopic}`;
