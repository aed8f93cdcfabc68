const HOST = /[^\s.]\.[^\s.\d]{2}/;

/**
 * What a site or a dApp calls itself. Nothing for a name that reads as a host: it may be another's, and the true one
 * stands beside it anyway. Some letters only look like a dot.
 */
export const readName = (name = ''): string | undefined =>
  HOST.test(name.normalize('NFKC')) ? undefined : name || undefined;
