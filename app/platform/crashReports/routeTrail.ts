const LONGEST = 20;

const names: string[] = [];

/**
 * Options of all reporting clients. Their own breadcrumbs are off, because they contain pressed keys of the PIN pad,
 * URLs and log lines. A trail of route names replaces them.
 */
export const withoutBreadcrumbs = { maxBreadcrumbs: 0 };

/** Adds a route. Returns the last 20, such as `{ trail: 'Unlock > Send' }`. */
export function addToTrail(name: string) {
  names.push(name);
  names.splice(0, names.length - LONGEST);
  return { trail: names.join(' > ') };
}
