import { appState } from 'app/platform/appState';
import { useEffect, useState } from 'react';

/** Whether the app is in the foreground. */
export function useAppFocus(): boolean {
  const [isFocused, setFocused] = useState(true);
  useEffect(() => appState.subscribe(status => setFocused(status === 'active')), []);
  return isFocused;
}
