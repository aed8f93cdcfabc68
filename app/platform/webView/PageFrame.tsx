import type { WebViewProps } from './types';

// Without "allow-same-origin", so that no page reaches what the wallet has stored, not even one that
// comes from the wallet's own address.
const ALLOWED = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox';
const style = { flex: 1, width: '100%', border: 0 };

/** A web page that fills its place. */
export function PageFrame({ uri, title, onLoadEnd }: WebViewProps) {
  return (
    <iframe
      key={uri}
      src={uri}
      title={title || 'Web page'}
      sandbox={ALLOWED}
      referrerPolicy="no-referrer"
      style={style}
      onLoad={() => onLoadEnd?.(uri)}
    />
  );
}
