import { keepRoutesOnly, toBreadcrumb } from './routeBreadcrumbs';
import type { CrashReportOptions, CrashReports } from './types';

type Client = typeof import('@sentry/browser');

let client: Promise<Client> | undefined;

async function load({ dsn, beforeSend }: CrashReportOptions): Promise<Client> {
  const loaded = await import('@sentry/browser');
  loaded.init({
    dsn,
    beforeSend,
    beforeBreadcrumb: keepRoutesOnly,
    // It adds the page's address, which may hold what a link brought.
    integrations: defaults => defaults.filter(({ name }) => name !== 'HttpContext'),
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
    client?.then(({ addBreadcrumb }) => addBreadcrumb(toBreadcrumb(name))).catch(() => undefined);
  },
  // React hands what a component throws to the page, where the client hears of it.
  wrap: component => component,
};
