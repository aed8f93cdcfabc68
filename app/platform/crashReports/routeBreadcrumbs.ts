interface Breadcrumb {
  category?: string;
}

const CATEGORY = 'route';

export const toBreadcrumb = (name: string) => ({ category: CATEGORY, message: name });

/**
 * Lets only the names of routes into a report. What the client notes by itself (touched keys of the
 * PIN pad, page addresses, log lines) may hold secrets.
 */
export const keepRoutesOnly = <Crumb extends Breadcrumb>(crumb: Crumb): Crumb | null =>
  crumb.category === CATEGORY ? crumb : null;
