/*
 * Finds out whether a wallet has a cloud backup and offers the matching action. `useCloudBackup`
 * holds the state, and its result feeds both `BackupChip`, which displays the status, and
 * `BackupButton`, which starts a backup on another screen or deletes the existing one here. After
 * a deletion, failed or not, the status is read again from `cloudWallet` and not assumed.
 */
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { Button, ReanimatedView, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import appLabels from 'app/design-system/labels/appLabels';
import { LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import { AuthService } from 'app/lock/AuthService';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import { closeBackupError, showBackupError } from 'app/wallets/backups/ui/backupErrors';
import { useCallback, useEffect, useState } from 'react';
import { FadeIn } from 'react-native-reanimated';

/**
 * `prompt` supplies the buttons of the confirmation, `label` everything else.
 */
const { cloudBackup: label, prompt } = appLabels;
const entering = FadeIn.duration(300);

/** Whether a wallet's phrase is backed up in the user's cloud, and functions to make and delete the backup. */
export function useCloudBackup(walletId: string) {
  const navigation = useCompositedMainNavigation();
  const runAlone = useOneAtATime();
  // Has three values: `undefined` means that the first check hasn't finished. The chip and the
  // button must not treat that as "not backed up".
  const [isBackedUp, setBackedUp] = useState<boolean>();
  const [isBusy, setBusy] = useState(false);
  // Changes after each backup. So a backup that was still running when this screen opened is noticed, too.
  const syncedAt = useAppSelector(state => state.wallet.cloudSyncActivities[walletId]?.syncedAt);

  // Memoized by `walletId`, so the effect below runs again for another wallet but not after each
  // render.
  const look = useCallback(
    async () => setBackedUp(await cloudWallet.isBackedUp(walletId)),
    [walletId],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: `syncedAt` changes with each new backup.
  useEffect(() => void look(), [look, syncedAt]);

  const remove = async () => {
    // Clears the error of an earlier attempt, so that it doesn't stay visible beside the result of
    // this one.
    closeBackupError();
    try {
      await cloudWallet.remove(walletId);
      // Checked again before the toast: only the newest backup was deleted, so the wallet may still have an earlier
      // one.
      await look();
      Toast.arise({ content: label.backupDeletedSuccessful, intent: 'success' });
    } catch (error) {
      Log.error('useCloudBackup', error);
      showBackupError(error);
      // A failed removal doesn't tell what is left in the cloud, so the status is read again here
      // too.
      await look();
    }
  };
  // `runAlone` covers the prompts as well as the removal, so a second tap can't open another alert
  // while the first is still waiting for an answer.
  const askToRemove = () =>
    runAlone(async () => {
      const isAgreed = await confirmByAlert({
        title: label.deleteNotice,
        message: label.deleteNote,
        cancel: prompt.cancelBtn,
        agree: prompt.deleteBtn,
      });
      // Both questions must be passed. `isBusy` is set only afterwards, so the button isn't
      // disabled while the user is still deciding.
      if (!isAgreed || !(await AuthService.confirmOwner({ isAlwaysAsked: true }))) return;
      setBusy(true);
      await remove();
      setBusy(false);
    });
  // The backup is made on the `CloudSync` screen. This hook learns of it through `syncedAt`.
  const backUp = () => navigation.navigate('CloudSync', { mode: 'create', walletId });
  return { isBackedUp, isBusy, backUp, askToRemove };
}

/**
 * The status doesn't depend on colour alone: the text differs, and the dot is filled when there is
 * a backup and a ring when there is none.
 */
export const BackupChip = ({ isBackedUp }: { isBackedUp: boolean }) => (
  <ReanimatedView
    entering={entering}
    role="status"
    flexDirection="row"
    alignItems="center"
    gap="8"
    height={28}
    px="12"
    borderRadius="circle"
    backgroundColor={isBackedUp ? 'surface-success-opacity' : 'surface-critical-opacity'}
  >
    <Announced content={isBackedUp ? label.backedUpLabel : label.notBackedUpLabel} />
    <View
      width={8}
      height={8}
      borderRadius="circle"
      borderWidth={isBackedUp ? 0 : 2}
      borderColor="icon-critical"
      backgroundColor={isBackedUp ? 'icon-success' : undefined}
    />
    <Text
      variant="body-s"
      fontVariant={['tabular-nums']}
      color={isBackedUp ? 'text-success' : 'text-critical'}
    >
      {isBackedUp ? label.backedUpLabel : label.notBackedUpLabel}
    </Text>
  </ReanimatedView>
);

/** Makes the backup, or removes it. */
export function BackupButton({
  isBackedUp,
  isBusy,
  backUp,
  askToRemove,
}: ReturnType<typeof useCloudBackup>) {
  // `disabled` follows `isBusy` at once, but the loading look follows `isSlow`, so a quick removal
  // doesn't make it flash.
  const isSlow = useLongWait(isBusy);
  // Offering either action before the check is done could be wrong, so an indicator takes the
  // place of the button.
  if (isBackedUp === undefined) {
    return (
      <View height={76} alignItems="center" justifyContent="center">
        <LateIndicator />
      </View>
    );
  }
  return (
    <ReanimatedView entering={entering} px="20" py="16">
      {isBackedUp ? (
        <Button
          variant="plain-critical"
          disabled={isBusy}
          loading={isSlow}
          onPress={() => void askToRemove()}
        >
          {label.deleteBtn}
        </Button>
      ) : (
        <Button onPress={backUp}>{label.backupBtn}</Button>
      )}
    </ReanimatedView>
  );
}
