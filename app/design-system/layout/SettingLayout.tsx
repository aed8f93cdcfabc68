/*
 * Draws a settings row whose place in its card decides its rounded corners and its dividing line.
 * The caller passes that place as `index` and `lastIndex`; the row knows nothing of its
 * neighbours. Without `onPress` it becomes plain content that can't be pressed or focused.
 */
import type { ReactNode } from 'react';
import { Text } from '../base/Text';
import { View } from '../base/View';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from '../touchable/StyledTouchableOpacity';

type SettingLayoutProps = Omit<StyledTouchableOpacityProps, 'children' | 'onPress'> & {
  leftView?: ReactNode;
  /** Replaces the title and the subtitle. */
  centerView?: ReactNode;
  rightView?: ReactNode;
  title?: string;
  subtitle?: string;
  /** The index of the row in its card, and that of the card's last row. */
  index?: number;
  /**
   * Left at 0, the row counts as the last and gets round lower corners.
   */
  lastIndex?: number;
  active?: boolean;
  onPress?: () => void;
};

/** One row of a settings card. Put the rows of a card below each other, without a gap. */
export function SettingLayout({
  leftView,
  centerView,
  rightView,
  title,
  subtitle,
  index = 0,
  lastIndex = 0,
  active = false,
  onPress,
  ...props
}: SettingLayoutProps) {
  const topRadius = index === 0 ? '16' : '0';
  // With `lastIndex` 2, row 0 is round at the top only, row 1 nowhere and row 2 at the bottom
  // only.
  const bottomRadius = lastIndex !== 0 && lastIndex !== index ? '0' : '16';
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      p="16"
      backgroundColor={active ? 'surface-secondary-hover' : 'surface-secondary-default'}
      borderTopWidth={Math.min(index, 1)}
      borderColor="surface-secondary-hover"
      borderTopLeftRadius={topRadius}
      borderTopRightRadius={topRadius}
      borderBottomLeftRadius={bottomRadius}
      borderBottomRightRadius={bottomRadius}
      hitSlop={0}
      onPress={onPress}
      {...(!onPress && WITHOUT_PRESS)}
      {...props}
    >
      {leftView}
      {centerView ?? (
        <View flex={1} mx="12">
          {title !== undefined && (
            <Text variant="body-s-strong" numberOfLines={1}>
              {title}
            </Text>
          )}
          {subtitle !== undefined && (
            <Text variant="body-s" color="text-subdued">
              {subtitle}
            </Text>
          )}
        </View>
      )}
      {rightView}
    </StyledTouchableOpacity>
  );
}

/**
 * Spread before the caller's props, which can still override it. With `accessible` off, screen
 * readers reach the views inside one by one.
 */
const WITHOUT_PRESS = {
  disabled: true,
  accessible: false,
  focusable: false,
  accessibilityRole: undefined,
} as const;
