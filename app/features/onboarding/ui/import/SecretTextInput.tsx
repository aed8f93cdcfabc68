import { StyledTextInput, Text, useSorrel, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import type { StyledTextInputProps } from 'app/design-system/input/StyledTextInput';
import { opacify } from 'app/design-system/theme/SorrelTheme';
import { device } from 'app/platform/device';
import { usePrivateScreen } from 'app/platform/screenCapture/usePrivateScreen';
import { useEffect, useState } from 'react';
import { findSecretFault, identifySecret, type SecretKind } from '../../rules/importedSecret';

const MAX_LINES = 10;

// With any other type, Android keyboards learn what is typed into a multi-line field.
const KEYBOARD = device.isAndroid ? 'visible-password' : 'ascii-capable';

/** The same glow as around single-line fields. */
const GLOW = { boxShadow: `0 0 0 4px ${opacify(10, '#FFFFFF')}` };

/** Space for two lines, always reserved: a message that appears must not move the layout. */
const FAULT_HEIGHT = 56;

type SecretTextInputProps = StyledTextInputProps & {
  kind: SecretKind;
  value: string;
  containerProps?: ViewProps;
};

/**
 * A multi-line field for a phrase or a key, without autocorrection, autofill or keyboard learning. Faults are explained
 * below it.
 */
export function SecretTextInput({ kind, value, containerProps, ...props }: SecretTextInputProps) {
  const { colors } = useSorrel();
  const [isFocused, setFocused] = useState(false);
  const [left, setLeft] = useState<string>();
  const fault = useSecretFault(value, kind, left === value);
  // Hides the text in the phone's list of open apps: users leave the app to look up a word.
  usePrivateScreen(value !== '');
  const border = isFocused ? 'border-secondary-hover' : 'border-secondary-default';
  return (
    <>
      <View
        borderWidth={1}
        borderRadius="card"
        borderColor={fault ? 'border-secondary-critical' : border}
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
          // In browsers, the field loses focus on submit only if `onSubmitEditing` is set.
          blurOnSubmit
          onSubmitEditing={() => {}}
          placeholderTextColor={colors['text-subdued']}
          {...props}
          value={value}
          style={{ lineHeight: 22 }}
          onFocus={() => setFocused(true)}
          onBlur={() => {
            setFocused(false);
            setLeft(value);
          }}
        />
      </View>
      <View minHeight={FAULT_HEIGHT} pt="8">
        {fault !== undefined && (
          <Text role="alert" variant="body-s" color="text-critical" textAlign="center">
            {fault}
          </Text>
        )}
      </View>
    </>
  );
}

function useSecretFault(text: string, kind: SecretKind, isFinished: boolean) {
  const [fault, setFault] = useState<string>();
  useEffect(() => {
    let isCurrent = true;
    void findSecretFault(text, kind, isFinished).then(found => isCurrent && setFault(found));
    return () => {
      isCurrent = false;
    };
  }, [text, kind, isFinished]);
  return fault;
}

/** The kind of a normalised text. `undefined` if the text is invalid or not checked yet. */
export function useSecretKind(secret: string): SecretKind | undefined {
  const [known, setKnown] = useState<{ secret: string; kind: SecretKind }>();
  useEffect(() => {
    let isCurrent = true;
    void identifySecret(secret).then(kind => isCurrent && kind && setKnown({ secret, kind }));
    return () => {
      isCurrent = false;
    };
  }, [secret]);
  // `known` may still belong to the previous text.
  return known?.secret === secret ? known.kind : undefined;
}
