import { addToTrail, withoutBreadcrumbs } from './routeTrail';
import type { CrashReportOptions, CrashReports } from './types';

type Client = typeof import('@sentry/browser');

/** These integrations add the page's URL and the arguments of failed calls, which may contain secrets. */
const TALKATIVE = ['HttpContext', 'BrowserApiErrors'];

let client: Promise<Client> | undefined;

async function load({ dsn, beforeSend }: CrashReportOptions): Promise<Client> {
  // Dynamic imports work only after the bundle's entry file has run.
  await Promise.resolve();
  const loaded = await import('@sentry/browser');
  loaded.init({
    dsn,
    beforeSend,
    ...withoutBreadcrumbs,
    integrations: defaults => defaults.filter(({ name }) => !TALKATIVE.includes(name)),
  });
  return loaded;
}

export const crashReports: CrashReports = {
  start(options) {
    if (!options.dsn) return;
    client = load(options);
    // The wallet also works without crash reports.
    client.catch(() => undefined);
  },
  recordRoute(name) {
    const routes = addToTrail(name);
    client?.then(({ setContext }) => setContext('routes', routes)).catch(() => undefined);
  },
  // A page can't end itself. An uncaught error is the closest to a crash.
  crash() {
    setTimeout(() => {
      throw new Error('A crash for testing');
    });
  },
  // `reportError` fires the page's "error" event, as an uncaught error does. The Sentry client listens to it.
  report: error => reportError(error),
  // Not needed: React passes errors of components on to the page, where the client receives them.
  wrap: component => component,
};
