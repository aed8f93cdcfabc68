import { StyleSheet, View } from 'react-native';
import { WebView } from 'react-native-webview';
import type { HiddenPageProps } from './types';

const ANSWER = '<script>const answer = text => ReactNativeWebView.postMessage(text);</script>';

export const HiddenPage = ({ html, onAnswer }: HiddenPageProps) => (
  <View aria-hidden style={styles.nowhere}>
    <WebView
      source={{ html: ANSWER + html }}
      onMessage={({ nativeEvent }) => onAnswer(nativeEvent.data)}
    />
  </View>
);

const styles = StyleSheet.create({
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden', pointerEvents: 'none' },
});
