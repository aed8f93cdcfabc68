type Viewer = { isAndroid: boolean; documentViewerUrl: string };

/** The URL that a web view loads for a page. Android's web view can't show PDFs, so it gets a viewer's page. */
export function toPageSource(uri: string, { isAndroid, documentViewerUrl }: Viewer): string {
  return isAndroid && uri.endsWith('.pdf')
    ? `${documentViewerUrl}/gview?embedded=true&url=${encodeURIComponent(uri)}`
    : uri;
}
