import { $address, $safeArray, dispensable, optional } from 'app/core/api/fields';
import { keyValueStore } from 'app/platform/keyValueStore';
import { ConnectMethod, SessionsManager, SessionType } from 'kits/dapp';
import { z } from 'zod';

const $session = z.object({
  id: z.string(),
  type: z.enum(SessionType),
  accounts: z.array($address),
  chainIds: z.array(z.int()),
  metadata: z.object({ name: z.string(), origin: z.string(), icons: z.array(z.string()) }),
  connectMethod: z.enum(ConnectMethod),
  expiry: optional(z.number()),
  isWhitelisted: optional(z.boolean()),
  createdAt: z.number(),
  lastActiveTime: dispensable(z.number()),
});

/** Holds the session of each connected dApp: of pages in the wallet's own browser, and of WalletConnect dApps. */
export const sessionsManager = new SessionsManager({
  storage: keyValueStore,
  // Invalid sessions are logged and skipped. The others are kept.
  parse: stored => $safeArray(JSON.parse(stored), $session, true),
});

/** The sessions of WalletConnect dApps. Stored ones are missing until `sessionsManager.init()` has ended. */
export const getWCSessions = () =>
  sessionsManager.getAllSessions().filter(({ type }) => type === SessionType.WALLET_CONNECT);
