import { useRootNavigation } from 'app/core/navigation/useNavigation';
import { useCallback } from 'react';

/** Shows a web page above this screen, and above one that is open already. */
export function useOpenWeb() {
  const navigation = useRootNavigation();
  return useCallback(
    ({ url, title }: { url: string; title: string }) =>
      navigation.push('WebView', { uri: url, title }),
    [navigation],
  );
}
