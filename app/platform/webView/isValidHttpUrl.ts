/** Any other address could be a script, which would run with the rights of whoever opens it, or a file. */
export const isValidHttpUrl = (url: string) => /^https?:$/.test(URL.parse(url)?.protocol ?? '');
