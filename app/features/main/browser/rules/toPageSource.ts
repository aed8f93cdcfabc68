type Viewer = { isAndroid: boolean; documentViewerUrl: string };

/** What a web view loads for an address. Android's shows no PDF by itself. */
export function toPageSource(uri: string, { isAndroid, documentViewerUrl }: Viewer): string {
  return isAndroid && uri.endsWith('.pdf')
    ? `${documentViewerUrl}/gview?embedded=true&url=${encodeURIComponent(uri)}`
    : uri;
}
