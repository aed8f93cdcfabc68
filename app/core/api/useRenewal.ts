import { useFocusEffect } from '@react-navigation/native';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { ONE_SECOND } from 'app/design-system/time/durations';
import { timeSince } from 'kits/timeSince';
import { useCallback, useRef } from 'react';

/** A list isn't refreshed again within this time. */
const FRESH_MS = 30 * ONE_SECOND;

/** Refreshes the first page of a list while its screen is in front, and when the user returns to it. */
export function useRenewal(refresh: () => Promise<void>, contentOffset: ScrollOffset): void {
  const isAppFocused = useAppFocus();
  const fetchedAt = useRef(Date.now());
  const renew = useLatestHandler(() => {
    // A refresh drops the pages below the first, so it would remove what a user who has scrolled down is reading.
    if (contentOffset.value > 0 || timeSince(fetchedAt.current) < FRESH_MS) return;
    fetchedAt.current = Date.now();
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
