import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewProps } from './types';

const EVERY_ORIGIN = ['*'];
const style = { flex: 1, backgroundColor: 'transparent' } as const;

/** A web page that fills its place. */
export function WebView({ uri, onLoadEnd, shouldLoad }: WebViewProps) {
  return (
    <NativeWebView
      source={{ uri }}
      originWhitelist={EVERY_ORIGIN}
      style={style}
      onLoadEnd={({ nativeEvent }) => onLoadEnd?.(nativeEvent.url)}
      onShouldStartLoadWithRequest={({ url }) => shouldLoad?.(url) ?? true}
    />
  );
}
