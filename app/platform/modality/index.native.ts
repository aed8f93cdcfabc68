import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import type { UseModality } from './types';

export const useModality: UseModality = (_view, onCancel, isOn = true) => {
  useEffect(() => {
    if (!isOn) return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onCancel();
      return true;
    });
    return () => subscription.remove();
  }, [onCancel, isOn]);
};
