import { BackHandler, Platform } from 'react-native';
import type { PreviousApp } from './types';

export const previousApp: PreviousApp = {
  async show() {
    // Puts the app into the background, and what lay below it comes forward. An iPhone has its own way back.
    if (Platform.OS === 'android') BackHandler.exitApp();
  },
};
