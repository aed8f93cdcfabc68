export interface WebViewProps {
  /** An address of the web. */
  uri: string;
  title?: string;
  onLoadEnd?: () => void;
  /** Says whether the page may go to this address. A browser doesn't ask: pages there go where they like. */
  shouldLoad?: (url: string) => boolean;
}
