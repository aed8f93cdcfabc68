import { useEffect } from 'react';
import { BackHandler } from 'react-native';
import type { UseModality } from './types';

export const useModality: UseModality = (_view, onCancel) => {
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onCancel();
      return true;
    });
    return () => subscription.remove();
  }, [onCancel]);
};
