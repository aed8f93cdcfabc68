import { StyledTextInput, useSorrel, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import type { StyledTextInputProps } from 'app/design-system/input/StyledTextInput';
import { opacify } from 'app/design-system/theme/SorrelTheme';
import { device } from 'app/platform/device';
import { useEffect, useState } from 'react';
import { identifySecret, type SecretKind } from '../../rules/importedSecret';

const MAX_LINES = 10;

// Android's keyboards learn what is typed into any other field of several lines.
const KEYBOARD = device.isAndroid ? 'visible-password' : 'ascii-capable';

/** As around the fields of one line. */
const GLOW = { boxShadow: `0 0 0 4px ${opacify(10, '#FFFFFF')}` };

type SecretTextInputProps = StyledTextInputProps & {
  isWrong?: boolean;
  containerProps?: ViewProps;
};

/** A field of several lines for a phrase or key: nothing corrects, completes or remembers it. */
export function SecretTextInput({
  isWrong = false,
  containerProps,
  ...props
}: SecretTextInputProps) {
  const { colors } = useSorrel();
  const [isFocused, setFocused] = useState(false);
  const border = isFocused ? 'border-secondary-hover' : 'border-secondary-default';
  return (
    <View
      borderWidth={1}
      borderRadius="card"
      borderColor={isWrong ? 'border-secondary-critical' : border}
      {...containerProps}
      style={isFocused && GLOW}
    >
      <StyledTextInput
        multiline
        flex={1}
        p="L"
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
        placeholderTextColor={colors['text-subdued']}
        {...props}
        style={{ lineHeight: 22 }}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </View>
  );
}

/** What a normalised text is; nothing while that isn't known yet. */
export function useSecretKind(secret: string): SecretKind | undefined {
  const [known, setKnown] = useState<{ secret: string; kind: SecretKind }>();
  useEffect(() => {
    let isCurrent = true;
    void identifySecret(secret).then(kind => isCurrent && kind && setKnown({ secret, kind }));
    return () => {
      isCurrent = false;
    };
  }, [secret]);
  // What is known of the text before says nothing about this one.
  return known?.secret === secret ? known.kind : undefined;
}
