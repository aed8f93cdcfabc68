/*
 * Follows a list's scroll offset in two ways: an animated style fades and slides the button, while
 * React state decides whether it takes touches and focus. The scrolling itself is left to the
 * press handler that the caller passes in.
 */
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { ReanimatedView } from 'app/design-system/base/View';
import { Button, type ButtonProps } from 'app/design-system/button/Button';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { CaretUp } from 'app/design-system/icons/CaretUp';
import { SCREEN_HEIGHT } from 'app/design-system/screen/screenSizes';
import { useState } from 'react';
import { useAnimatedReaction, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

type Back2TopButtonProps = Omit<ButtonProps, 'children' | 'size'> & {
  contentOffset: ScrollOffset;
  size?: number;
  /** The button shows once the list has been scrolled further than this. */
  scrollLimitOffset?: number;
  xOffset?: number;
  yOffset?: number;
};

/** Floats over a long list and leads back to its start. */
export function Back2TopButton({
  contentOffset,
  size = 38,
  scrollLimitOffset = 1.5 * SCREEN_HEIGHT,
  xOffset = 20,
  yOffset = 20,
  ...props
}: Back2TopButtonProps) {
  // How far down the hidden button moves. With a tab bar of 50, a size of 38 and an offset of 20
  // that is 108: 58 to leave its container, and 50 more to pass the bar.
  const hiddenBelow = useBottomTabHeight() + size + yOffset;
  const [isShown, setShown] = useState(false);
  useAnimatedReaction(
    () => contentOffset.value > scrollLimitOffset,
    (isPast, wasPast) => {
      // Goes to the React thread just when the limit is crossed, not on every scroll event. The
      // first run also gets here, as there is no earlier value then.
      if (isPast !== wasPast) scheduleOnRN(setShown, isPast);
    },
  );
  const slide = useAnimatedStyle(() => {
    const isPast = contentOffset.value > scrollLimitOffset;
    return {
      opacity: withTiming(isPast ? 1 : 0),
      transform: [{ translateY: withTiming(isPast ? 0 : hiddenBelow) }],
    };
  });
  return (
    <ReanimatedView
      position="absolute"
      right={xOffset}
      bottom={yOffset}
      width={size}
      height={size}
      aria-hidden={!isShown}
      style={[{ pointerEvents: isShown ? 'auto' : 'none' }, slide]}
    >
      <Button
        variant="primary"
        $iconOnly={{ size }}
        containerProps={{ accessibilityLabel: 'Back to top', focusable: isShown }}
        {...props}
      >
        <CaretUp size={20} color="icon-on-primary" />
      </Button>
    </ReanimatedView>
  );
}
