/**
 * Whether this is a web URL. Any other URL could be a file, or a script, which would run with the rights of the page
 * that opens it.
 */
export const isValidHttpUrl = (url: string) => /^https?:$/.test(URL.parse(url)?.protocol ?? '');
