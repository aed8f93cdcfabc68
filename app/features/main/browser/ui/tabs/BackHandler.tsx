import { useFocusEffect } from '@react-navigation/native';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useCallback } from 'react';
import { BackHandler as SystemBack } from 'react-native';

/** Takes Android's back button over, as long as it is there and its screen is in front. */
export function BackHandler({ onBackPress }: { onBackPress: () => void }) {
  // The last one to listen is asked first: whoever listened anew would come before a sheet over it.
  const press = useLatestHandler(onBackPress);
  useFocusEffect(
    useCallback(() => {
      const listener = SystemBack.addEventListener('hardwareBackPress', () => {
        press();
        return true;
      });
      return () => listener.remove();
    }, [press]),
  );
  return null;
}
