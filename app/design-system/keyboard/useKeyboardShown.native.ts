/*
 * Reports the height from `getCoveredHeight` rather than the event's own, which on Android lacks
 * the navigation bar.
 */
import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { useLatestHandler } from '../base/hooks';
import { getCoveredHeight } from './getCoveredHeight';
import type { KeyboardListeners } from './KeyboardListeners';

/** Calls `onShown` after the keyboard has opened, and `onHidden` after it has closed. */
export function useKeyboardShown({ onShown, onHidden }: KeyboardListeners): void {
  const shown = useLatestHandler(onShown);
  const hidden = useLatestHandler(onHidden);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', event => shown(getCoveredHeight(event))),
      Keyboard.addListener('keyboardDidHide', () => hidden()),
    ];
    // Without this, the listeners would go on calling the handlers after the component is gone.
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [shown, hidden]);
}
