import { StyledTextInput } from 'app/design-system';
import type { StyledTextInputProps } from 'app/design-system/input/StyledTextInput';
import { device } from 'app/platform/device';

const MAX_LINES = 10;

// Android's keyboards learn what is typed into any other field of several lines.
const KEYBOARD = device.isAndroid ? 'visible-password' : 'ascii-capable';

/** A field of several lines for a phrase or key: nothing corrects, completes or remembers it. */
export function SecretTextInput({ style, ...props }: StyledTextInputProps) {
  return (
    <StyledTextInput
      multiline
      color="text-default"
      numberOfLines={MAX_LINES}
      textAlignVertical="top"
      keyboardType={KEYBOARD}
      keyboardAppearance="dark"
      autoCapitalize="none"
      autoComplete="off"
      autoCorrect={false}
      spellCheck={false}
      importantForAutofill="no"
      textContentType="none"
      returnKeyType="done"
      // Browsers leave the field only when somebody listens.
      blurOnSubmit
      onSubmitEditing={() => {}}
      {...props}
      style={[{ lineHeight: 22 }, style]}
    />
  );
}
