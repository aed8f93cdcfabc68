import { addToTrail, withoutTrail } from './routeTrail';
import type { CrashReportOptions, CrashReports } from './types';

type Client = typeof import('@sentry/browser');

/** These add the page's address and the arguments of what failed, where secrets may stand. */
const TALKATIVE = ['HttpContext', 'BrowserApiErrors'];

let client: Promise<Client> | undefined;

async function load({ dsn, beforeSend }: CrashReportOptions): Promise<Client> {
  // Further code can be fetched only once the bundle's entry has run to its end.
  await Promise.resolve();
  const loaded = await import('@sentry/browser');
  loaded.init({
    dsn,
    beforeSend,
    ...withoutTrail,
    integrations: defaults => defaults.filter(({ name }) => !TALKATIVE.includes(name)),
  });
  return loaded;
}

export const crashReports: CrashReports = {
  start(options) {
    if (!options.dsn) return;
    client = load(options);
    // Without the client the wallet works all the same.
    client.catch(() => undefined);
  },
  recordRoute(name) {
    const routes = addToTrail(name);
    client?.then(({ setContext }) => setContext('routes', routes)).catch(() => undefined);
  },
  // A page can't end itself. What nobody catches is the worst that happens to it.
  crash() {
    setTimeout(() => {
      throw new Error('A crash for testing');
    });
  },
  // The client hears of it as of what nobody caught.
  report: error => reportError(error),
  // React hands what a component throws to the page, where the client hears of it.
  wrap: component => component,
};
