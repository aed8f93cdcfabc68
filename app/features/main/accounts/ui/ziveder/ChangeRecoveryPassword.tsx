/*
 * Changes the recovery password in three steps on a single screen. `step` selects the heading, the
 * field and the condition for going on, and `typed` keeps the input of all steps, since later
 * steps compare with earlier ones. On each render `findFault` and `isReady` are derived from that
 * state, and `proceed` moves from 'enter' to 'new' to 'confirm' and then calls `change`. There is
 * no way back to an earlier step; cancelling leaves the screen.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ReanimatedView, ScreenBox, Text, View } from 'app/design-system';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { PasswordAgreement } from 'app/wallets/ui/PasswordAgreement';
import { SecuredTextInput } from 'app/wallets/ui/SecuredTextInput';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import {
  isSamePassword,
  PasswordValidateCode,
  passwordValidator,
} from 'app/wallets/ziveder/rules/recoveryPassword';
import { backUpZivederWallet } from 'app/wallets/ziveder/state/zivederWallets';
import { PasswordValidationView } from 'app/wallets/ziveder/ui/PasswordValidationView';
import { trimMarks } from 'kits/trimMarks';
import { type ReactNode, useState } from 'react';

const texts = appLabels.changePassword;

/**
 * What `passwordValidator` returns for a password whose only fault is that it is a common one. The list of rules below
 * the field doesn't contain this fault.
 */
const ONLY_COMMON = String(PasswordValidateCode.WEEK_PASSWORD);

/**
 * In the order in which `proceed` goes through them.
 */
type StepName = 'enter' | 'new' | 'confirm';

const HEADINGS: Record<StepName, { title: string; subtitle: string }> = {
  enter: { title: texts.enterCurrent, subtitle: texts.enterCurrentSub },
  new: { title: texts.enterNew, subtitle: texts.enterNewSub },
  confirm: { title: texts.enterConfirm, subtitle: texts.enterConfirmSub },
};

/** Asks for the current recovery password, and then twice for a new one. */
export function ChangeRecoveryPassword() {
  const { walletId } = useRoute<RouteProp<MainParams, 'ChangeRecoveryPassword'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const [step, setStep] = useState<StepName>('enter');
  const [typed, setTyped] = useState<Record<StepName, string>>({ enter: '', new: '', confirm: '' });
  // Set by `proceed` after a failed comparison and cleared by the next edit. It is state because,
  // unlike the other faults, this one must not appear while the user is still typing.
  const [isWrong, setWrong] = useState(false);
  const [isAgreed, setAgreed] = useState(false);

  // The new password in the form in which it is checked, compared and finally passed on, so the
  // three can't differ.
  const password = trimMarks(typed.new);
  const fault = findFault(step, typed, isWrong);
  // All three conditions are computed and the current step picks one. In 'confirm' a full match
  // isn't enough: the agreement must be given too.
  const isReady = {
    enter: trimMarks(typed.enter) !== '',
    new: passwordValidator(password).length === 0,
    confirm: trimMarks(typed.confirm) === password && isAgreed,
  }[step];

  // Runs behind the overlay, which covers the form while the backup is being made.
  const change = () =>
    runBehindOverlay(async () => {
      await dispatch(backUpZivederWallet(password));
      Toast.arise({ content: texts.success, intent: 'success' });
      // The user may have left during the wait. Going back then would close whichever screen is in
      // front.
      if (navigation.isFocused()) navigation.goBack();
    });
  const proceed = () => {
    // The keyboard's submit key calls this as well, and it isn't disabled along with the button,
    // so the conditions are checked again here.
    if (!isReady || fault) return;
    if (step === 'confirm') void change();
    else if (step === 'new') setStep('confirm');
    // Compared with the password that this device stores, because the Ziveder service allows only a few attempts.
    else if (
      isSamePassword(typed.enter, findMpcWallet(walletId)?.getState().masterPassword ?? '')
    ) {
      setStep('new');
    } else setWrong(true);
  };

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <CustomKeyboardAwareScrollView style={{ flex: 1 }} contentContainerStyle={{ padding: 20 }}>
        <Text role="heading" variant="h4-strong">
          {HEADINGS[step].title}
        </Text>
        <Text variant="body-m" color="text-subdued" mt="8" mb="12">
          {HEADINGS[step].subtitle}
        </Text>
        <SecuredTextInput
          // A new field for each step, which then gets the focus.
          key={step}
          autoFocus
          accessibilityLabel={HEADINGS[step].title}
          value={typed[step]}
          showPasswordLevel={false}
          isValid={fault === undefined}
          errorText={fault}
          onChangeText={text => {
            setTyped({ ...typed, [step]: text });
            // Removes the error with the first change, because it referred to the text before it.
            setWrong(false);
          }}
          onSubmitEditing={proceed}
          returnKeyType="next"
        />
        {step === 'new' && <PasswordValidationView password={password} mt="16" />}
      </CustomKeyboardAwareScrollView>
      <BottomKeyboardButton
        isDisabled={!isReady || fault !== undefined}
        onCancel={() => navigation.goBack()}
        onNext={proceed}
      >
        {step === 'confirm' && (
          <PasswordAgreement px="20" isGiven={isAgreed} onChange={setAgreed} />
        )}
      </BottomKeyboardButton>
    </ScreenBox>
  );
}

/**
 * Returns the message for the field, or `undefined`. No message doesn't mean that the step is
 * complete: an empty field has no fault but isn't ready either.
 */
function findFault(
  step: StepName,
  typed: Record<StepName, string>,
  isWrong: boolean,
): string | undefined {
  const password = trimMarks(typed.new);
  switch (step) {
    case 'enter':
      return isWrong ? appLabels.validate.wrongPassword : undefined;
    case 'new':
      // The `password &&` keeps an empty field from being compared with the old password.
      if (password && isSamePassword(password, typed.enter)) return texts.sameOldPassword;
      // Other broken rules give no message here, as `PasswordValidationView` displays them below
      // the field. The button is still disabled for them by `isReady`.
      return String(passwordValidator(password)) === ONLY_COMMON
        ? appLabels.passwordRules.common
        : undefined;
    case 'confirm':
      // No error as long as the typed part matches.
      return password.startsWith(trimMarks(typed.confirm)) ? undefined : texts.passwordNotMatch;
  }
}

interface BottomKeyboardButtonProps {
  isDisabled: boolean;
  onCancel: () => void;
  /**
   * Gets the same function as the keyboard's submit key, so both ways of going on follow the same
   * checks.
   */
  onNext: () => void;
  /** Shown above the buttons. */
  children?: ReactNode;
}

/** The two buttons of a step, which stay above the keyboard. */
function BottomKeyboardButton({
  isDisabled,
  onCancel,
  onNext,
  children,
}: BottomKeyboardButtonProps) {
  // Takes just the second item of the result, the style. The bottom inset is handed over here
  // because the screen itself gives it no bottom padding of its own in this component.
  const [, avoidKeyboard] = useKeyboardAvoidingStyles({ bottomInset: SafeInset.bottom });
  return (
    <ReanimatedView backgroundColor="background-default" style={avoidKeyboard}>
      {children}
      <View
        flexDirection="row"
        justifyContent="space-between"
        px="20"
        py="12"
        borderTopWidth={1}
        borderColor="border-subdued"
      >
        <Button variant="secondary" size="small" onPress={onCancel}>
          {commonLabel.cancel}
        </Button>
        <Button size="small" disabled={isDisabled} onPress={onNext}>
          {commonLabel.next}
        </Button>
      </View>
    </ReanimatedView>
  );
}
