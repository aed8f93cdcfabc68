/*
 * Draws a settings row that handles presses in one of three ways. Normally the row calls
 * `onPress`; with `isSwitch`, a toggle at its end also reports its new state to `onSwitch`; with
 * `disabled` and `onSwitch` together, the row itself does the switching. The row keeps no state,
 * so the owner has to pass the new `switchValue` after each change. Its round corners come from
 * the surrounding `OptionGroup` through `CardPlace`.
 */
import { type ReactElement, type ReactNode, useContext } from 'react';
import type { GestureResponderEvent, StyleProp, TextStyle } from 'react-native';
import { pressBySpace } from '../base/pressByKey';
import { Text, type TextProps } from '../base/Text';
import { View } from '../base/View';
import { BEHIND_SWITCH, Toggle } from '../choice/Toggle';
import { CaretRight } from '../icons/CaretRight';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from '../touchable/StyledTouchableOpacity';

import { CardPlace } from './OptionGroup';

type TextOrElement = string | ReactElement;

type OptionItemProps = Omit<StyledTouchableOpacityProps, 'children' | 'disabled'> & {
  icon?: ReactNode;
  label?: TextOrElement;
  subtitle?: TextOrElement;
  /** Shown at the end of a row without a switch. */
  suffix?: TextOrElement;
  caretRight?: boolean;
  isSwitch?: boolean;
  switchValue?: boolean;
  /**
   * Called with the new state when the switch is pressed. With `disabled`, the whole row acts as the switch, and calls
   * this without an argument.
   */
  onSwitch?: (isOn?: boolean) => void;
  /** Ignores presses, unless `onSwitch` is given. */
  disabled?: boolean;
  textStyle?: StyleProp<TextStyle>;
};

/** The row of the settings screens. */
export function OptionItem({
  icon,
  label,
  subtitle,
  suffix,
  caretRight = false,
  isSwitch = false,
  switchValue = false,
  onSwitch,
  onPress,
  disabled = false,
  textStyle,
  ...props
}: OptionItemProps) {
  // Exists only if `disabled` and `onSwitch` are both given. The wrapper drops the arguments, so
  // the handler gets none, whether the row or its toggle was pressed.
  const switchByRow = disabled && onSwitch ? () => onSwitch() : undefined;
  // Switching wins: in that mode `onPress` isn't called, even if it is given.
  const press = (event: GestureResponderEvent) => (switchByRow ? switchByRow() : onPress?.(event));
  // Names the toggle for screen readers. A label given as an element can't serve as a name.
  const name = typeof label === 'string' ? label : undefined;
  // Outside an `OptionGroup` both are true, so a single row is round on all sides.
  const { isFirst, isLast } = useContext(CardPlace);
  const upperCorners = isFirst ? '12' : '0';
  const lowerCorners = isLast ? '12' : '0';

  // The touchable stays enabled while the row is the switch, or it would get no presses. The
  // toggle is then hidden from screen readers and the tab order, so that only one switch is found;
  // otherwise the toggle carries the name itself.
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      justifyContent="space-between"
      alignItems={subtitle ? 'flex-start' : 'center'}
      p="16"
      backgroundColor="surface-secondary-default"
      borderTopLeftRadius={upperCorners}
      borderTopRightRadius={upperCorners}
      borderBottomLeftRadius={lowerCorners}
      borderBottomRightRadius={lowerCorners}
      hitSlop={0}
      disabled={disabled && !switchByRow}
      {...(switchByRow && { activeOpacity: 1 })}
      {...(isSwitch && (switchByRow ? asSwitch(switchValue, switchByRow) : BEHIND_SWITCH))}
      onPress={press}
      {...props}
    >
      <View flex={1} mr="12" flexDirection="row" alignItems="center">
        {icon}
        <View flexShrink={1} ml={icon ? '12' : undefined}>
          {draw(label, { variant: 'body-s-strong', style: textStyle, testID: 'labelOptionItem' })}
          {draw(subtitle, {
            variant: 'body-xs',
            color: 'text-subdued',
            mt: '4',
            testID: 'labelOptionItem',
          })}
        </View>
      </View>
      {isSwitch ? (
        <View testID="switchAppLock" aria-hidden={switchByRow !== undefined}>
          <Toggle
            active={switchValue}
            onChange={switchByRow ?? onSwitch}
            {...(switchByRow ? { tabIndex: -1 } : { 'aria-label': name })}
          />
        </View>
      ) : (
        <View flexDirection="row" alignItems="center" testID="txtIsSwitch">
          {draw(suffix, {
            variant: 'body-s-strong',
            color: 'text-subdued',
            mr: '8',
            testID: 'idSuffix',
          })}
          {caretRight && <CaretRight size={20} color="icon-subdued" />}
        </View>
      )}
    </StyledTouchableOpacity>
  );
}

/**
 * Gives the row the role and state of a switch, so it is announced like the toggle it stands in
 * for.
 */
const asSwitch = (isOn: boolean, press: () => void) =>
  ({ accessibilityRole: 'switch', 'aria-checked': isOn, ...pressBySpace(press) }) as const;

/**
 * Strings get the given text style. Elements are returned unchanged, so neither the style nor the
 * `testID` reaches them.
 */
const draw = (content: TextOrElement | undefined, textProps: TextProps) =>
  typeof content === 'string' ? content && <Text {...textProps}>{content}</Text> : content;
