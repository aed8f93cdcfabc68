import { AppState, type AppStateStatus } from 'react-native';

/** Lets a test say what a phone tells of the app. It is in front at first. */
export function playAppState(): (status: AppStateStatus) => void {
  const listeners = new Set<(status: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((event, listener) => {
    if (event === 'change') listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  });
  const tell = (status: AppStateStatus) => {
    // React Native's own listener comes first.
    AppState.currentState = status;
    for (const listener of [...listeners]) listener(status);
  };
  tell('active');
  return tell;
}
