import { Button, ReanimatedView } from 'app/design-system';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import appLabels from 'app/design-system/labels/appLabels';
import { useLongWait } from 'app/design-system/time/waiting';
import { SecuredTextInput } from 'app/wallets/ui/SecuredTextInput';
import type { ReactNode, Ref } from 'react';
import { Keyboard, type TextInputInstance } from 'react-native';
import { PasswordScreen } from '../PasswordScreen';

const SPRING = { mass: 0.1, damping: 10, stiffness: 50 };

interface BackupPasswordProps {
  /** The ref of the text field. */
  ref?: Ref<TextInputInstance>;
  title: string;
  description: string;
  /** Set it for the password of an existing backup: the text must be passed on exactly as typed. */
  isExact?: boolean;
  value: string;
  onChangeText: (text: string) => void;
  /** Shown below the field. */
  note?: ReactNode;
  /** Shown above the button. */
  agreement?: ReactNode;
  submitLabel: string;
  isReady: boolean;
  isBusy?: boolean;
  onSubmit: () => void;
}

/** Asks for the password of a backup, both to make one and to restore one. */
export function BackupPassword({
  ref,
  title,
  description,
  isExact,
  value,
  onChangeText,
  note,
  agreement,
  submitLabel,
  isReady,
  isBusy = false,
  onSubmit,
}: BackupPasswordProps) {
  const [, avoidKeyboard] = useKeyboardAvoidingStyles({ bottomInset: SafeInset.bottom }, SPRING);
  const isSlow = useLongWait(isBusy);
  const submit = () => {
    Keyboard.dismiss();
    onSubmit();
  };
  return (
    <PasswordScreen
      title={title}
      description={description}
      footer={
        <ReanimatedView backgroundColor="background-default" style={avoidKeyboard}>
          {agreement}
          <Button disabled={!isReady || isBusy} loading={isSlow} onPress={submit}>
            {submitLabel}
          </Button>
        </ReanimatedView>
      }
    >
      <SecuredTextInput
        ref={ref}
        autoFocus
        autoCapitalize="none"
        isExact={isExact}
        value={value}
        accessibilityLabel={appLabels.enterBackupPassword.inputPlaceholder}
        placeHolder={appLabels.enterBackupPassword.inputPlaceholder}
        showPasswordLevel={false}
        onChangeText={onChangeText}
        onSubmitEditing={() => isReady && !isBusy && submit()}
        returnKeyType="done"
      />
      {note}
    </PasswordScreen>
  );
}
