import { AppState as System } from 'react-native';
import type { AppState, AppStateStatus } from './types';

/** iOS reports "unknown" until the first change. The app is then coming to the foreground. */
const toStatus = (status: string | null | undefined): AppStateStatus =>
  status === 'background' || status === 'inactive' ? status : 'active';

export const appState: AppState = {
  getCurrent: () => toStatus(System.currentState),
  subscribe(listener) {
    const subscription = System.addEventListener('change', status => listener(toStatus(status)));
    return () => subscription.remove();
  },
};
