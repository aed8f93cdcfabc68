import { useFocusEffect } from '@react-navigation/native';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { timeSince } from 'kits/timeSince';
import { useCallback, useRef } from 'react';

/** For so long nobody expects anything new. */
const FRESH_MS = 30 * ONE_SECOND;

/** Asks for a list's newest page again while its screen is looked at, and when somebody comes back to it. */
export function useRenewal(refresh: () => Promise<void>, contentOffset: ScrollOffset): void {
  const isAppFocused = useAppFocus();
  const askedAt = useRef(Date.now());
  const renew = useLatestHandler(() => {
    // The pages below the first would go under the eyes of who has scrolled to them.
    if (contentOffset.value > 0 || timeSince(askedAt.current) < FRESH_MS) return;
    askedAt.current = Date.now();
    void refresh();
  });
  useFocusEffect(
    useCallback(() => {
      if (!isAppFocused) return;
      renew();
      const timer = setInterval(renew, 10 * ONE_SECOND);
      return () => clearInterval(timer);
    }, [isAppFocused, renew]),
  );
}
