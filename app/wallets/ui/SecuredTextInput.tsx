import { Text, View } from 'app/design-system';
import { Eye } from 'app/design-system/icons/Eye';
import { EyeSlash } from 'app/design-system/icons/EyeSlash';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import { LEAVES_FOCUS } from 'app/design-system/keyboard/leavesFocus';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { device } from 'app/platform/device';
import { usePrivateScreen } from 'app/platform/screenCapture/usePrivateScreen';
import { type ComponentProps, useState } from 'react';
import { straighten } from '../rules/typedPassword';
import { getPasswordLevel, type PasswordLevel } from '../ziveder/rules/recoveryPassword';

const COLORS: Record<PasswordLevel, ColorKey> = {
  tooWeak: 'text-critical',
  weak: 'text-warning',
  fair: 'text-default',
  strong: 'text-success',
};

type SecuredTextInputProps = Omit<ComponentProps<typeof DefaultTextInput>, 'suffixComponent'> & {
  value: string;
  showPasswordLevel?: boolean;
  /**
   * Passes the text to `onChangeText` unchanged. Set it for an existing password. For a new password, the smart
   * punctuation of iPhones is undone: it is applied only while the field isn't masked, so the same keys would give two
   * passwords.
   */
  isExact?: boolean;
};

/** A field for a password, masked until the person wants to see it. */
export function SecuredTextInput({
  showPasswordLevel = true,
  isExact = false,
  ...props
}: SecuredTextInputProps) {
  const [isShown, setShown] = useState(false);
  usePrivateScreen(isShown);
  const level = getPasswordLevel(props.value);
  const Icon = isShown ? EyeSlash : Eye;
  return (
    <DefaultTextInput
      lessRounded
      secureTextEntry={!isShown}
      textContentType="none"
      autoComplete="off"
      {...props}
      onChangeText={text =>
        props.onChangeText?.(device.isIOS && !isExact ? straighten(text) : text)
      }
      suffixComponent={
        <View flexDirection="row" alignItems="center" gap="12">
          {showPasswordLevel && props.value !== '' && (
            <View aria-live="polite">
              <Text variant="body-s" color={COLORS[level]}>
                {commonLabel.passwordLevel[level]}
              </Text>
            </View>
          )}
          <StyledTouchableOpacity
            accessibilityLabel={isShown ? 'Hide password' : 'Show password'}
            hitSlop={14}
            {...LEAVES_FOCUS}
            onPress={() => setShown(!isShown)}
          >
            <Icon size={16} color="icon-on-subdued" />
          </StyledTouchableOpacity>
        </View>
      }
    />
  );
}
