import { prefetchPortfolioBanner } from 'app/features/main/browser/state/prefetchPortfolioBanner';
import { getAppConfigs, getConfigurations } from './loaders/chains';
import { getDexTokens, portfolioMigrate } from './loaders/features';
import { getBrowserData } from './loaders/getBrowserData';
import { initModules } from './loaders/initModules';
import {
  getCommon,
  getExternalAuthConfig,
  getRestrictedDApps,
  getUsdQuotes,
} from './loaders/serverSettings';

const loaders = {
  initModules,
  getAppConfigs,
  getConfigurations,
  getCommon,
  getRestrictedDApps,
  getBrowserData,
  getUsdQuotes,
  portfolioMigrate,
  getExternalAuthConfig,
  prefetchPortfolioBanner,
  getDexTokens,
};

/** Starts them side by side, in this order. A failure ends its loader only, and nobody hears of it. */
export function startLoaders(): void {
  for (const [name, load] of Object.entries(loaders)) {
    load().catch(error => Log.error(`${name} error`, error));
  }
}
