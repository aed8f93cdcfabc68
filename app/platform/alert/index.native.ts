import { Alert, Platform } from 'react-native';
import { whenActive } from '../appState/whenActive';
import type { ShowAlert } from './types';
import { untilLock } from './untilLock';

export const alert: ShowAlert = content => {
  const { title, message, buttons, cancelable = false, onDismiss } = untilLock(content);
  const show = () => Alert.alert(title, message, buttons, { cancelable, onDismiss });
  // Android never shows an alert that is raised in the background, so its buttons could never be pressed.
  if (Platform.OS === 'android') void whenActive().then(show);
  else show();
};
