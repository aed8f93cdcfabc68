import { useEffect } from 'react';
import { BackHandler as SystemBack } from 'react-native';

/** Takes Android's back button over, as long as it is there and has something to do. */
export function BackHandler({ onBackPress }: { onBackPress?: () => void }) {
  useEffect(() => {
    if (!onBackPress) return;
    const listener = SystemBack.addEventListener('hardwareBackPress', () => {
      onBackPress();
      return true;
    });
    return () => listener.remove();
  }, [onBackPress]);
  return null;
}
