/*
 * Collects a new password and the user's agreement, then writes the wallet's encrypted backup to
 * the cloud. The component holds the form's state, and `useBackUp` runs the work: confirm the
 * owner, write, then report the result. Only a successful write leads to the success toast and, if
 * the screen is still in front, back to the portfolio.
 */
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { AuthService } from 'app/lock/AuthService';
import { device } from 'app/platform/device';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import {
  closeBackupError,
  NOT_WRITTEN,
  showBackupError,
} from 'app/wallets/backups/ui/backupErrors';
import { PasswordAgreement } from 'app/wallets/ui/PasswordAgreement';
import { PasswordRule } from 'app/wallets/ziveder/ui/PasswordValidationView';
import { trimMarks } from 'kits/trimMarks';
import { useState } from 'react';
import { BackupPassword } from './BackupPassword';

const LEAST_LENGTH = 8;
const LONG_TOAST_MS = 8000;
const { cloudBackup, formatString, validate } = appLabels;

/** Asks for a new password, and backs up the wallet's phrase encrypted with it. */
export function NewBackup({ walletId }: { walletId: string }) {
  const { isBusy, backUp } = useBackUp(walletId);
  const [typed, setTyped] = useState('');
  const [isAgreed, setAgreed] = useState(false);
  // The trimmed text is both measured and used for the backup, while the field keeps showing what
  // was typed. Trimmed characters therefore can't help to reach the least length: seven that
  // remain are refused, eight are enough.
  const password = trimMarks(typed);
  const isLong = password.length >= LEAST_LENGTH;
  return (
    <BackupPassword
      title={commonLabel.createPassword}
      description={cloudBackup.passwordDescription}
      value={typed}
      onChangeText={setTyped}
      note={
        <PasswordRule
          isMet={isLong}
          text={formatString(validate.minCharactersLength, LEAST_LENGTH)}
        />
      }
      agreement={<PasswordAgreement mb="8" isGiven={isAgreed} onChange={setAgreed} />}
      submitLabel={commonLabel.next}
      isReady={isLong && isAgreed}
      isBusy={isBusy}
      onSubmit={() => void backUp(password)}
    />
  );
}

function tellSuccess(): void {
  const intent = 'success';
  // iOS uploads the file later, and doesn't report when.
  if (device.isIOS) {
    Toast.arise({ content: cloudBackup.backedUpOnIPhone, intent, duration: LONG_TOAST_MS });
  } else Toast.arise({ content: cloudBackup.backedUpSuccessful, intent });
}

/** The backup continues if the user leaves the screen. After a failure, the password stays in its field for a retry. */
function useBackUp(walletId: string) {
  const navigation = useCompositedMainNavigation();
  const runAlone = useOneAtATime();
  const [isBusy, setBusy] = useState(false);

  // Handles its own failure and then returns normally, so `backUp` gets to clear the busy state
  // either way. The early return in the catch block keeps a failed backup from reaching the
  // success toast.
  const write = async (password: string) => {
    closeBackupError();
    try {
      await cloudWallet.sync(walletId, password);
    } catch (error) {
      Log.error('NewBackup', error);
      showBackupError(error, NOT_WRITTEN);
      return;
    }
    tellSuccess();
    // The write may finish after the user has moved on. Without this check, it would pull them
    // away from the screen they are using.
    if (navigation.isFocused()) navigation.popTo('Home', { screen: 'Portfolio' });
  };
  const backUp = (password: string) =>
    runAlone(async () => {
      // If the owner isn't confirmed, this ends before the busy state is set and before anything
      // is written, and the form stays as it was.
      if (!(await AuthService.confirmOwner())) return;
      setBusy(true);
      await write(password);
      setBusy(false);
    });
  return { isBusy, backUp };
}
