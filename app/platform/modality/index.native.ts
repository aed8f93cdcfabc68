import { BackHandler } from 'react-native';
import type { Modality } from './types';

export const modality: Modality = {
  enter(_view, onCancel) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      onCancel?.();
      return true;
    });
    return () => subscription.remove();
  },
};
