import { useEffect } from 'react';
import { useLatestHandler } from '../base/hooks';
import type { KeyboardListeners } from './KeyboardListeners';

const isTextField = (target: EventTarget | null) => (target as Element | null)?.matches('input');

/** Browsers tell of no keyboard: here a field with the focus counts as one that is a point high. */
export function useKeyboardShown({ onShown, onHidden }: KeyboardListeners): void {
  const shown = useLatestHandler(onShown);
  const hidden = useLatestHandler(onHidden);
  useEffect(() => {
    const focus = ({ target }: FocusEvent) => isTextField(target) && shown(1);
    const blur = ({ target }: FocusEvent) => isTextField(target) && hidden();
    document.addEventListener('focusin', focus);
    document.addEventListener('focusout', blur);
    return () => {
      document.removeEventListener('focusin', focus);
      document.removeEventListener('focusout', blur);
    };
  }, [shown, hidden]);
}
