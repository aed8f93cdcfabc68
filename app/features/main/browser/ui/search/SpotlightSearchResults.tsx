/*
 * Lays search suggestions over the page while the address bar has the focus and the keyboard is
 * up. The parent reports the focus through the ref, and the height comes from keyboard events.
 * When both are there, the list mounts, tells the parent that the page is covered, and reads the
 * typed text from the store. Losing either one unmounts it and reports the page as uncovered.
 */
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useAppSelector } from 'app/core/store/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import { LEAVES_FOCUS } from 'app/design-system/keyboard/leavesFocus';
import { useKeyboardShown } from 'app/design-system/keyboard/useKeyboardShown';
import { WINDOW_HEIGHT } from 'app/design-system/screen/screenSizes';
import { nextFrame } from 'app/design-system/time/waiting';
import { type Ref, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BrowserServices } from '../../state/BrowserServices';
import { BROWSER_SPOTLIGHT_HEIGHT } from '../spotlight/spotlightHeight';
import { WidgetQueryResult } from './WidgetQueryResult';

export interface SpotlightSearchResultsHandle {
  focus(): void;
  unfocus(): void;
}

/** How long the keyboard takes to rise. */
const KEYBOARD_RISES_MS = 220;
/**
 * The least space above the first suggestion: a safe-area inset of 20 gives 32, an inset of 59
 * stays 59.
 */
const LEAST_TOP = 32;

interface SpotlightSearchResultsProps {
  ref: Ref<SpotlightSearchResultsHandle>;
  /** Called with `true` when the suggestions appear, and with `false` when they disappear. */
  onCover: (isCovered: boolean) => void;
  /** Called when a suggestion is chosen or the web is searched. */
  onLeave: () => void;
}

/** Suggestions that cover the page while the user types into the address bar. */
export function SpotlightSearchResults({ ref, ...props }: SpotlightSearchResultsProps) {
  const [isFocused, setFocused] = useState(false);
  useImperativeHandle(
    ref,
    () => ({ focus: () => setFocused(true), unfocus: () => setFocused(false) }),
    [],
  );
  const keyboardHeight = useKeyboardHeight();
  // Hiding the keyboard doesn't reset `isFocused`, so the suggestions return when the keyboard
  // rises again without another `focus()`.
  return isFocused && keyboardHeight > 0 ? (
    <Suggestions keyboardHeight={keyboardHeight} {...props} />
  ) : null;
}

/**
 * Returns 0 while the keyboard is hidden or still rising, and its height in whole pixels after
 * that.
 */
function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  const isShown = useRef(false);
  useKeyboardShown({
    async onShown(shownHeight) {
      isShown.current = true;
      await nextFrame(KEYBOARD_RISES_MS);
      // The keyboard may have been hidden during the wait. Without this check, a late height would
      // bring the suggestions back with no keyboard under them.
      if (isShown.current) setHeight(Math.floor(shownHeight));
    },
    onHidden() {
      isShown.current = false;
      setHeight(0);
    },
  });
  return height;
}

interface SuggestionsProps extends Omit<SpotlightSearchResultsProps, 'ref'> {
  keyboardHeight: number;
}

function Suggestions({ keyboardHeight, onCover, onLeave }: SuggestionsProps) {
  // A new `onCover` function runs the cleanup and the effect again, which reports `false` and then
  // `true`. Pass a stable one.
  useEffect(() => {
    onCover(true);
    return () => onCover(false);
  }, [onCover]);
  const query = useAppSelector(state => state.browser.searchingValue);
  const { top } = useSafeAreaInsets();
  const room = useMemo(
    () => ({ paddingTop: Math.max(top, LEAST_TOP), paddingBottom: WINDOW_HEIGHT / 2 }),
    [top],
  );
  // The list ends above the taller of keyboard and tab bar, plus the spotlight's height: 300
  // against 80 counts as 300. It must not dismiss the keyboard on a drag, because a height of 0
  // would unmount it in the middle of the gesture.
  const tabHeight = useBottomTabHeight();
  return (
    <ReanimatedView
      {...LEAVES_FOCUS}
      entering={FadeInDown.duration(150)}
      position="absolute"
      top={0}
      right={0}
      left={0}
      bottom={Math.max(keyboardHeight, tabHeight) + BROWSER_SPOTLIGHT_HEIGHT}
      backgroundColor="background-default"
    >
      <WidgetQueryResult
        q={query ?? ''}
        keyboardDismissMode="none"
        contentContainerStyle={room}
        onSearch={onLeave}
        onPressItem={({ launchUrl }) => {
          onLeave();
          BrowserServices.openInNewTab(launchUrl);
        }}
      />
    </ReanimatedView>
  );
}
