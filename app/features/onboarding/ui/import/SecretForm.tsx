import { Button, ReanimatedView, View } from 'app/design-system';
import { Files } from 'app/design-system/icons/Files';
import appLabels from 'app/design-system/labels/appLabels';
import { useShakeAnimation } from 'app/design-system/screen/useShakeAnimation';
import { clipboard } from 'app/platform/clipboard';
import { type ReactNode, useState } from 'react';
import { identifySecret, normalizeSecret, type SecretKind } from '../../rules/importedSecret';
import { SecretTextInput, useSecretKind } from './SecretTextInput';

const label = appLabels.importWallet;

// A constant, so that the button doesn't re-render with every letter.
const pasteIcon = <Files size={16} color="icon-on-secondary" />;

interface SecretFormProps {
  /** What the user should enter. The text stays if this changes. */
  kind: SecretKind;
  onSubmit: (secret: string) => void;
  /** Replaces the form, which keeps its text. */
  notice?: ReactNode;
}

/**
 * Asks for a phrase or a private key. The text is kept here, so that typing doesn't re-render the rest of the screen.
 */
export function SecretForm({ kind, onSubmit, notice }: SecretFormProps) {
  const [text, setText] = useState('');
  const secret = normalizeSecret(text);
  const isValid = useSecretKind(secret) === kind;
  const { play: shake, animatedStyle } = useShakeAnimation();

  const paste = async () => {
    const copied = normalizeSecret(await clipboard.getText().catch(() => ''));
    if ((await identifySecret(copied)) === kind) setText(copied);
    else shake();
  };

  if (notice) return notice;
  return (
    <>
      <ReanimatedView mt="XL" style={animatedStyle}>
        <SecretTextInput
          containerProps={{ height: 150 }}
          kind={kind}
          accessibilityLabel={label.segments[kind]}
          placeholder={label.inputPlaceHolder[kind]}
          value={text}
          onChangeText={setText}
        />
      </ReanimatedView>
      <Button
        variant="secondary"
        size="small"
        alignSelf="center"
        prefixIcon={pasteIcon}
        onPress={paste}
      >
        {label.pasteButton}
      </Button>
      <View flex={1} minHeight={24} style={{ pointerEvents: 'none' }} />
      <Button disabled={!isValid} onPress={() => onSubmit(secret)}>
        {label.continueButton}
      </Button>
    </>
  );
}
