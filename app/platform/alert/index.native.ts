import { Alert } from 'react-native';
import type { ShowAlert } from './types';

export const alert: ShowAlert = ({ title, message, buttons, cancelable = false, onDismiss }) => {
  Alert.alert(title, message, buttons, { cancelable, onDismiss });
};
