import { BackHandler, Platform } from 'react-native';
import type { PreviousApp } from './types';

export const previousApp: PreviousApp = {
  async show() {
    // Moves the app to the background, which shows the previous app. iOS has its own link back.
    if (Platform.OS === 'android') BackHandler.exitApp();
  },
};
