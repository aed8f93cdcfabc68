import { useFocusEffect } from '@react-navigation/native';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { useCallback } from 'react';
import { BackHandler as SystemBack } from 'react-native';

/** Handles Android's back button while it is mounted and its screen has the focus. */
export function BackHandler({ onBackPress }: { onBackPress: () => void }) {
  // The latest listener is called first. If this one were added again, it would come before that of a sheet above the
  // page.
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
