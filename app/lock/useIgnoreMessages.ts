import { useEffect } from 'react';
import { LogBox } from 'react-native';

/** Hides two warnings of development builds that tell of no fault. */
export function useIgnoreMessages(): void {
  useEffect(() => {
    LogBox.ignoreLogs([
      'Non-serializable values were found in the navigation state',
      '[Reanimated] The view with tag',
    ]);
  }, []);
}
