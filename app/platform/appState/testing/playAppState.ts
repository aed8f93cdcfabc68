import { AppState, type AppStateStatus } from 'react-native';

/** Mocks the phone's app state, which starts as "active". Returns a function that changes it. */
export function playAppState(): (status: AppStateStatus) => void {
  const listeners = new Set<(status: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((event, listener) => {
    if (event === 'change') listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  });
  const tell = (status: AppStateStatus) => {
    // React Native updates `currentState` before it calls other listeners.
    AppState.currentState = status;
    for (const listener of [...listeners]) listener(status);
  };
  tell('active');
  return tell;
}
