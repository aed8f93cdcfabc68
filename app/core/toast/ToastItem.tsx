/*
 * Draws one toast and takes it through its life, from springing in to its removal from the store.
 * A tap, the close icon or the timer starts the closing spring. When that ends, the toast is
 * marked as not open in the store, and this change starts the short wait before the record is
 * destroyed.
 */
import { ReanimatedView, StyledPressable, Text } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Info } from 'app/design-system/icons/Info';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import { X } from 'app/design-system/icons/X';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { animatedCommonConfigs } from 'app/design-system/motion/springs';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useEffect } from 'react';
import {
  Extrapolation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { ToastRecord } from './toastSlice';
import { toastDestroy, toastFlee } from './toasts';

// Ends the spring when its movement is no longer visible, half a second before it comes to rest.
const spring = { ...animatedCommonConfigs.spring, energyThreshold: 1e-4 };

/** A closed toast keeps its place for a moment before those below it move up. */
const REMOVAL_DELAY_MS = 350;

/**
 * The slice fills in `common` when a toast names no intent, so the lookup by intent has an entry
 * to find. Warning and danger share an icon and differ in colour.
 */
const intents = {
  common: {
    Icon: Info,
    icon: 'icon-default',
    background: 'surface-subdued',
    border: 'border-default',
  },
  success: {
    Icon: CheckCircle,
    icon: 'icon-success',
    background: 'surface-success',
    border: 'border-success',
  },
  warning: {
    Icon: WarningCircle,
    icon: 'icon-warning',
    background: 'surface-warning',
    border: 'border-warning',
  },
  danger: {
    Icon: WarningCircle,
    icon: 'icon-critical',
    background: 'surface-critical',
    border: 'border-critical',
  },
} as const;

export function ToastItem({ toast }: { toast: ToastRecord }) {
  const { id, open, duration, closable, content, testID } = toast;
  const { Icon, icon, background, border } = intents[toast.intent];
  const progress = useSharedValue(0);

  // Closing by tap or timer ends here. A toast that newer ones push out of the store doesn't need
  // this: `toastArise` calls its `onDismiss` itself.
  const onClosed = useMemoizedFn(() => {
    toast.onDismiss?.();
    toastFlee(id);
  });
  // The store is left alone until the spring has ended, because the record must still be there to
  // be drawn while it fades.
  const close = useMemoizedFn(() => {
    progress.value = withSpring(0, spring, isFinished => {
      'worklet';
      // The callback runs on the UI thread, but `onClosed` needs the store and the caller's
      // function, which live on the React Native thread. `isFinished` is false if another
      // animation replaces this one, as when a second tap restarts the closing.
      if (isFinished) scheduleOnRN(onClosed);
    });
  });

  useEffect(() => {
    if (open) progress.value = withSpring(1, spring);
  }, [open, progress]);

  // A duration of 0 sets no timer, so the toast waits for a tap. The cleanup stops the timer when
  // the toast unmounts or is no longer open.
  useEffect(() => {
    if (!open || !duration) return undefined;
    const timer = setTimeout(close, duration);
    return () => clearTimeout(timer);
  }, [open, duration, close]);

  // Runs once `toastFlee` has set `open` to false. The toast is invisible by now but still takes
  // up its room.
  useEffect(() => {
    if (open) return undefined;
    const timer = setTimeout(toastDestroy, REMOVAL_DELAY_MS, id);
    return () => clearTimeout(timer);
  }, [open, id]);

  // If its screen closes first, the toast is removed. Otherwise the next container for `$custom` toasts would show it
  // again.
  useEffect(() => (toast.$custom ? () => toastDestroy(id) : undefined), [toast.$custom, id]);

  // At 0 the toast is transparent and 20 above its place, at 0.5 it is 10 above. A spring that
  // overshoots 1 doesn't push it below its place, while one that falls under 0 may lift it
  // further: -0.1 gives -22.
  const motion = useAnimatedStyle(() => ({
    opacity: progress.value,
    transform: [
      {
        translateY: interpolate(progress.value, [0, 1], [-20, 0], {
          extrapolateLeft: Extrapolation.EXTEND,
          extrapolateRight: Extrapolation.CLAMP,
        }),
      },
    ],
  }));

  return (
    <ReanimatedView role="alert" mb="10" style={motion}>
      <Announced content={content} />
      <StyledPressable
        testID={testID}
        accessible={false}
        // Not a tab stop: with a keyboard, the toast is closed by its icon.
        tabIndex={-1}
        onPress={closable ? close : undefined}
        flexDirection="row"
        alignItems="flex-start"
        justifyContent="space-between"
        minHeight={40}
        py="10"
        px="16"
        backgroundColor={background}
        borderColor={border}
        borderWidth={1}
        borderRadius="8"
      >
        <Icon size={20} weight="fill" color={icon} style={{ marginRight: 8 }} />
        {typeof content === 'string' ? (
          <Text variant="body-s-strong" flex={1} minWidth={0} testID="changePassToast">
            {content}
          </Text>
        ) : (
          content
        )}
        {closable && (
          <StyledTouchableOpacity ml="8" aria-label={commonLabel.close} onPress={close}>
            <X size={20} color="icon-default" />
          </StyledTouchableOpacity>
        )}
      </StyledPressable>
    </ReanimatedView>
  );
}
