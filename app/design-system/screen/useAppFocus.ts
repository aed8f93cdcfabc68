/*
 * Tells a component whether the app is active, starting from true until a status arrives.
 */
import { appState } from 'app/platform/appState';
import { useEffect, useState } from 'react';

export function useAppFocus(): boolean {
  const [isFocused, setFocused] = useState(true);
  useEffect(() => appState.subscribe(status => setFocused(status === 'active')), []);
  return isFocused;
}
