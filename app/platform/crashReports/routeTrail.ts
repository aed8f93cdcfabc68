const LONGEST = 20;

const names: string[] = [];

/**
 * What the reporting clients share. Their own trail is off: it holds touched keys of the PIN pad,
 * the addresses of requests and pages, and log lines. In its place goes a text of route names.
 */
export const withoutTrail = { maxBreadcrumbs: 0 };

/** Adds a route and gives the last ones, the newest at the end. */
export function addToTrail(name: string) {
  names.push(name);
  names.splice(0, names.length - LONGEST);
  return { trail: names.join(' > ') };
}
