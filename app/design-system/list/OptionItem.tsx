import type { ReactElement, ReactNode } from 'react';
import type { GestureResponderEvent, StyleProp, TextStyle } from 'react-native';
import { Text } from '../base/Text';
import { View } from '../base/View';
import { Toggle } from '../choice/Toggle';
import { CaretRight } from '../icons/CaretRight';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from '../touchable/StyledTouchableOpacity';

type TextOrElement = string | ReactElement;

type OptionItemProps = Omit<StyledTouchableOpacityProps, 'children'> & {
  icon?: ReactNode;
  label?: TextOrElement;
  subtitle?: TextOrElement;
  /** What stands at the end of a row without a switch. */
  suffix?: TextOrElement;
  caretRight?: boolean;
  isSwitch?: boolean;
  switchValue?: boolean;
  /** Told the new state by the switch; told nothing when a disabled row is pressed. */
  onSwitch?: (isOn?: boolean) => void;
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
  // A row whose switch can't be used as it is stays pressable: its owner says what is missing.
  const explainsItself = disabled && onSwitch !== undefined;
  const press = (event: GestureResponderEvent) => (explainsItself ? onSwitch() : onPress?.(event));

  return (
    <StyledTouchableOpacity
      flexDirection="row"
      justifyContent="space-between"
      alignItems={subtitle ? 'flex-start' : 'center'}
      p="16"
      backgroundColor="surface-secondary-default"
      borderRadius="12"
      disabled={disabled && !explainsItself}
      {...(explainsItself && { activeOpacity: 1 })}
      onPress={press}
      {...props}
    >
      <View flex={1} mr="12" flexDirection="row" alignItems="center">
        {icon}
        <View flexShrink={1} ml={icon ? '12' : undefined}>
          {typeof label === 'string' ? (
            <Text variant="body-s-strong" style={textStyle} testID="labelOptionItem">
              {label}
            </Text>
          ) : (
            label
          )}
          {typeof subtitle === 'string' ? (
            <Text variant="body-xs" color="text-subdued" mt="4" testID="labelOptionItem">
              {subtitle}
            </Text>
          ) : (
            subtitle
          )}
        </View>
      </View>
      {isSwitch ? (
        <View testID="switchAppLock">
          <Toggle active={switchValue} onChange={onSwitch} />
        </View>
      ) : (
        <View flexDirection="row" alignItems="center" testID="txtIsSwitch">
          {typeof suffix === 'string' ? (
            <Text variant="body-s-strong" color="text-subdued" mr="8" testID="idSuffix">
              {suffix}
            </Text>
          ) : (
            suffix
          )}
          {caretRight && <CaretRight size={20} color="icon-subdued" />}
        </View>
      )}
    </StyledTouchableOpacity>
  );
}
