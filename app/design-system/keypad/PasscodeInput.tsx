import { device } from 'app/platform/device';
import { memo, type Ref, useEffect } from 'react';
import {
  Pressable,
  type StyleProp,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { Text } from '../base/Text';
import { ReanimatedView, View } from '../base/View';
import { useShakeAnimation } from '../screen/useShakeAnimation';
import { DEFAULT_HIT_SLOP } from '../touchable/TouchArea';

/** The number of digits of the wallet's PIN. */
export const PASSCODE_LENGTH = 6;

/** Includes the space for an error, so that nothing moves when one appears. */
const DOTS_AND_ERROR_HEIGHT = 88;

type PasscodeInputProps = Omit<TextInputProps, 'onPress'> & {
  ref?: Ref<TextInputInstance>;
  value: string;
  /** The dots shake when an error appears. */
  error?: string;
  /** Called when the dots are tapped. */
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A PIN as six dots, of which one is filled for each typed digit. */
export function PasscodeInput({
  ref,
  value,
  error,
  onPress,
  containerStyle,
  ...inputProps
}: PasscodeInputProps) {
  const { play: shake, animatedStyle } = useShakeAnimation();
  useEffect(() => {
    if (error) shake();
  }, [error, shake]);

  return (
    <Pressable
      accessible={false}
      tabIndex={-1}
      hitSlop={DEFAULT_HIT_SLOP}
      onPress={onPress}
      style={[{ alignItems: 'center', minHeight: DOTS_AND_ERROR_HEIGHT }, containerStyle]}
    >
      <TextInput
        {...inputProps}
        ref={ref}
        value={value}
        autoFocus={false}
        keyboardType="number-pad"
        editable={false}
        // Android doesn't attach an input with `display: 'none'`.
        style={device.isAndroid ? { width: 0, height: 0 } : { display: 'none' }}
      />
      <ReanimatedView
        accessible
        role="img"
        aria-live="polite"
        accessibilityLabel={`PIN, ${Math.min(value.length, PASSCODE_LENGTH)} of ${PASSCODE_LENGTH} digits`}
        testID="lbEnterPinCode"
        style={animatedStyle}
      >
        <View testID="enterPinCode" flexDirection="row" gap="M">
          {Array.from({ length: PASSCODE_LENGTH }, (_, index) => (
            <Dot key={index} testID={`dotPinCode-${index}`} isFilled={value.length > index} />
          ))}
        </View>
      </ReanimatedView>
      {error ? (
        <Text role="alert" variant="body-m" color="text-critical" textAlign="center" mt="52">
          {error}
        </Text>
      ) : null}
    </Pressable>
  );
}

const Dot = memo(function Dot({ isFilled, testID }: { isFilled: boolean; testID: string }) {
  return (
    <View
      testID={testID}
      width={12}
      height={12}
      borderRadius="circle"
      backgroundColor={isFilled ? 'icon-default' : 'icon-subdued'}
    />
  );
});
