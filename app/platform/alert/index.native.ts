import { Alert, Platform } from 'react-native';
import { whenActive } from '../appState/whenActive';
import type { ShowAlert } from './types';

export const alert: ShowAlert = ({ title, message, buttons, cancelable = false, onDismiss }) => {
  const show = () => Alert.alert(title, message, buttons, { cancelable, onDismiss });
  // Android never shows one that comes while the app is away, and nobody could answer it.
  if (Platform.OS === 'android') void whenActive().then(show);
  else show();
};
