import { SpringPreset } from 'app/design-system/motion/springs';
import { DOUBLE_TAP_MS, requestInteractions } from 'app/design-system/time/waiting';
import { useEffect, useRef, useState } from 'react';
import {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { TOP_BAR_HEIGHT } from './LittleBrowserTopBar';

/** How much of a minimised sheet is visible below its top bar, in points. */
const BELOW_BAR = 14;
const HEADER_DELAY_MS = 300;
const { common } = SpringPreset;

/** Slides the little browser up, down to its top bar, and out of sight. */
export function useSheetMotion(topInset: number, height: number) {
  const [isMinimized, setMinimized] = useState(false);
  /** True once the sheet has finished minimising. */
  const [isPageHidden, setPageHidden] = useState(false);
  const [isShielded, shield] = useShield();
  const isLeaving = useRef(false);
  const bandShift = useSharedValue(-topInset);
  const headerOpacity = useSharedValue(0);
  const contentOpacity = useSharedValue(0);
  const sheetShift = useSharedValue(height);

  const lowest = height - TOP_BAR_HEIGHT - BELOW_BAR;
  // A minimised sheet stays at the lower edge when the window is resized.
  useEffect(() => {
    if (isPageHidden) sheetShift.value = lowest;
  }, [isPageHidden, lowest, sheetShift]);

  const moveTo = (shift: number, isSmall: boolean) => {
    shield();
    isLeaving.current = false;
    setMinimized(isSmall);
    setPageHidden(false);
    headerOpacity.value = withDelay(HEADER_DELAY_MS, withSpring(1, common));
    sheetShift.value = withSpring(shift, common, isFinished => {
      'worklet';
      if (isFinished) scheduleOnRN(setPageHidden, isSmall);
    });
  };
  const maximize = () => {
    bandShift.value = withSpring(0, common);
    contentOpacity.value = withSpring(1, common);
    moveTo(0, false);
  };
  const minimize = () => {
    bandShift.value = withSpring(-topInset, common);
    contentOpacity.value = withSpring(0, common);
    moveTo(lowest, true);
  };
  const close = () => {
    shield();
    bandShift.value = withTiming(-topInset);
    sheetShift.value = withSpring(height, { ...common, stiffness: 100 });
    isLeaving.current = true;
    // Another page may have been opened meanwhile.
    requestInteractions(() => isLeaving.current && LittleBrowser.close());
  };

  const styles = {
    band: useAnimatedStyle(() => ({ transform: [{ translateY: bandShift.value }] })),
    sheet: useAnimatedStyle(() => ({ transform: [{ translateY: sheetShift.value }] })),
    header: useAnimatedStyle(() => ({ opacity: headerOpacity.value })),
    content: useAnimatedStyle(() => ({ opacity: contentOpacity.value })),
  };
  return { isMinimized, isPageHidden, isShielded, maximize, minimize, close, styles };
}

/**
 * A shield against the second tap of a double tap: after the sheet has moved, it would hit whatever is under the
 * finger.
 */
function useShield() {
  const [isUp, setUp] = useState(false);
  useEffect(() => {
    if (!isUp) return undefined;
    const timer = setTimeout(setUp, DOUBLE_TAP_MS, false);
    return () => clearTimeout(timer);
  }, [isUp]);
  return [isUp, () => setUp(true)] as const;
}
