import { AppState as System } from 'react-native';
import type { AppState, AppStateStatus } from './types';

/** iOS says "unknown" until the first change; the app is then coming to the front. */
const toStatus = (status: string | null | undefined): AppStateStatus =>
  status === 'background' || status === 'inactive' ? status : 'active';

export const appState: AppState = {
  getCurrent: () => toStatus(System.currentState),
  subscribe(listener) {
    const subscription = System.addEventListener('change', status => listener(toStatus(status)));
    return () => subscription.remove();
  },
};
