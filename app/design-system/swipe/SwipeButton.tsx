import { type ReactNode, useRef, useState } from 'react';
import type { KeyDownEvent } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useLatestHandler } from '../base/hooks';
import { Text } from '../base/Text';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { commonLabel } from '../labels/appLabels';
import { SpringPreset } from '../motion/springs';
import { useSorrel } from '../theme/useSorrel';

const HEIGHT = 64;
const INSET = 8;
const KNOB = HEIGHT - 2 * INSET;
/** The part of the way after which a drag counts as complete. */
const ENOUGH = 0.6;
const HOME_AFTER_MS = 1000;

type SwipeButtonProps = Omit<ReanimatedViewProps, 'children'> & {
  onSwiped: () => void;
  /** Shown on the knob. */
  icon: ReactNode;
  text: string;
};

/**
 * Confirms something that can't be undone: by dragging the knob to the end, or by two presses with a keyboard or a
 * screen reader. It doesn't confirm again until the knob has returned.
 */
export function SwipeButton({ onSwiped, icon, text, ...props }: SwipeButtonProps) {
  const { colors } = useSorrel();
  const way = useSharedValue(0);
  const x = useSharedValue(0);
  const [isArmed, setArmed] = useState(false);
  const isAgreed = useRef(false);
  const finish = useLatestHandler(() => {
    if (isAgreed.current) return;
    isAgreed.current = true;
    onSwiped();
    setTimeout(() => {
      isAgreed.current = false;
      x.value = withSpring(0, SpringPreset.common);
    }, HOME_AFTER_MS);
  });
  const pan = usePanGesture({
    minDistance: 0,
    onUpdate: ({ translationX }) => {
      'worklet';
      x.value = Math.min(Math.max(translationX, 0), way.value);
    },
    onFinalize: () => {
      'worklet';
      const isDone = way.value > 0 && x.value >= ENOUGH * way.value;
      x.value = withSpring(isDone ? way.value : 0, SpringPreset.common);
      if (isDone) scheduleOnRN(finish);
    },
  });
  const knobStyle = useAnimatedStyle(() => ({ transform: [{ translateX: x.value }] }));
  const fillStyle = useAnimatedStyle(() => ({
    width: x.value > 0 ? x.value + KNOB : 0,
    backgroundColor: interpolateColor(x.value, [0, 1], ['transparent', colors['icon-critical']]),
  }));
  // The first press asks for confirmation, the second one confirms.
  const press = () => {
    if (isArmed) finish();
    setArmed(!isArmed);
  };
  const shown = isArmed ? commonLabel.pressAgain : text;
  return (
    <ReanimatedView
      height={HEIGHT}
      alignSelf="stretch"
      justifyContent="center"
      borderRadius="circle"
      backgroundColor="surface-subdued"
      {...props}
      onLayout={({ nativeEvent }) => {
        way.value = nativeEvent.layout.width - 2 * INSET - KNOB;
      }}
    >
      <ReanimatedView
        position="absolute"
        left={INSET}
        height={KNOB}
        borderRadius="circle"
        style={fillStyle}
      />
      <Text
        variant="body-m-strong"
        textAlign="center"
        // On a narrow phone the longer text would begin under the knob.
        style={{ pointerEvents: 'none', paddingLeft: isArmed ? INSET + KNOB : 0 }}
      >
        {shown}
      </Text>
      <GestureDetector gesture={pan}>
        <ReanimatedView
          accessible
          role="button"
          aria-label={shown}
          tabIndex={0}
          accessibilityActions={[{ name: 'activate' }]}
          onAccessibilityAction={press}
          onAccessibilityTap={press}
          position="absolute"
          left={INSET}
          width={KNOB}
          height={KNOB}
          alignItems="center"
          justifyContent="center"
          borderRadius="circle"
          backgroundColor="surface-critical"
          style={knobStyle}
          // A key that is held counts as one press.
          onKeyDown={({ nativeEvent: { key, repeat } }: KeyDownEvent) =>
            !repeat && [' ', 'Enter'].includes(key) && press()
          }
        >
          {icon}
        </ReanimatedView>
      </GestureDetector>
    </ReanimatedView>
  );
}
