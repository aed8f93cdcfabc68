/** The host of a site, and for what is no address the text itself. */
export function readHostOr(url: string): string {
  try {
    return new URL(url).hostname || url;
  } catch {
    return url;
  }
}
