/*
 * Gathers the route tables of the manager's areas into one table and puts a key check in front of
 * those that need it. `managerRoutes` merges the keyed tables first, wraps each of their handlers
 * with `requireKey`, and adds the open tables last. The world is handed on to the areas that read
 * chains or settings.
 */
import { Refusal } from '../../http/answers.ts';
import type { Handler, Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { activityRoutes } from './activities.ts';
import { chainListRoutes } from './chainList.ts';
import { depositRoutes } from './deposits.ts';
import { discoveryRoutes } from './discovery.ts';
import { featureFlagRoutes } from './featureFlags.ts';
import { gasRoutes } from './gas.ts';
import { newsRoutes } from './news.ts';
import { portfolioRoutes } from './portfolio.ts';
import { purchaseRoutes } from './purchases.ts';
import { pushDeviceRoutes } from './pushDevices.ts';
import { scanRoutes } from './scans.ts';
import { serverSettingsRoutes } from './serverSettings.ts';
import { signatureRoutes } from './signatures.ts';
import { swapQuoteRoutes } from './swapQuotes.ts';
import { swapTokenRoutes } from './swapTokens.ts';
import { tokenRoutes } from './tokens.ts';
import { versionRoutes } from './versions.ts';

/** The wallet-manager server. It requires the API key for everything except purchases and signatures for shops. */
export function managerRoutes(world: World): Routes {
  const routes: Routes = {
    ...activityRoutes(world),
    ...chainListRoutes(world),
    ...serverSettingsRoutes,
    ...depositRoutes(world),
    ...discoveryRoutes,
    ...featureFlagRoutes(world),
    ...gasRoutes(world),
    ...newsRoutes,
    ...portfolioRoutes(world),
    ...pushDeviceRoutes(),
    ...scanRoutes(world),
    ...swapQuoteRoutes(world),
    ...swapTokenRoutes(world),
    ...tokenRoutes(world),
    ...versionRoutes(world),
  };
  // A table spread into `routes` gets the check without further work, one spread in here does not.
  // If two tables share a key, the later one wins.
  return {
    ...Object.fromEntries(
      Object.entries(routes).map(([key, handler]) => [key, requireKey(handler)]),
    ),
    ...purchaseRoutes(world),
    ...signatureRoutes,
  };
}

function requireKey(handler: Handler): Handler {
  return (request, params) => {
    // An empty header counts as missing. The refusal is thrown before the handler runs, and
    // synchronously even if that handler is async.
    if (!request.headers.api_key) throw new Refusal(401, 'The header "api_key" is missing');
    return handler(request, params);
  };
}
