/*
 * Offers the password, deletion and sign-out actions of one wallet and puts the needed questions
 * in front of each. Deletion and sign-out both pass through the backup question before their own
 * confirmation, while showing the password passes through the owner check. Sign-out removes the
 * wallet from here behind the loading overlay, whereas deletion leads to a separate screen that
 * carries it out.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { AuthService } from 'app/lock/AuthService';
import { alert } from 'app/platform/alert';
import { showDeleteAccountConfirm } from 'app/wallets/ui/walletDialogs';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { useBackupFirst, useRemoveZivederWallet } from './useRemoveZivederWallet';

const texts = appLabels.editAddress;

/** The actions for a Ziveder account, such as signing out. */
export function ZivederAddress({ walletId }: { walletId: string }) {
  const navigation = useCompositedMainNavigation();
  const askForBackup = useBackupFirst();
  const signOut = useSignOut(walletId);
  const showPassword = useShowPassword(walletId);

  // The nested callbacks keep the order: backup question, then confirmation, then navigation. If
  // the backup share has not failed, the first step is skipped and the confirmation comes at once.
  const deleteAccount = () =>
    askForBackup(() =>
      showDeleteAccountConfirm(() => navigation.navigate('DeleteAccount', { walletId })),
    );
  // Of the three choices, just the destructive one signs out. The middle one leads to the recovery
  // password instead, so the user can save it and has to start signing out again afterwards.
  const confirmSignOut = () =>
    alert({
      title: texts.signOutTitle,
      message: texts.signOutSubTitle,
      buttons: [
        { text: appLabels.common.cancel, style: 'cancel' },
        { text: texts.signOutBackup, onPress: () => void showPassword() },
        { text: texts.signOutConfirm, style: 'destructive', onPress: () => void signOut() },
      ],
    });
  return (
    <>
      <View alignItems="center">
        <Text variant="label-m" color="text-subdued" textTransform="uppercase">
          {texts.createdWith}
        </Text>
        <Text variant="body-m" alignSelf="stretch" textAlign="center" mt="4">
          {findMpcWallet(walletId)?.getState().auth.email}
        </Text>
      </View>
      <OptionItem
        label={texts.secretRecoveryPassword}
        caretRight
        onPress={() => void showPassword()}
      />
      <View>
        <OptionItem
          label={
            <Text variant="body-s-strong" color="text-critical">
              {texts.deleteAccount}
            </Text>
          }
          caretRight
          onPress={deleteAccount}
        />
        <Text variant="body-xs" color="text-subdued" mt="8" mx="16">
          {texts.deleteAccountNote}
        </Text>
      </View>
      <Button variant="plain-critical" onPress={() => askForBackup(confirmSignOut)}>
        {appLabels.common.signOutWallet}
      </Button>
    </>
  );
}

/**
 * Runs the removal hook alone, without the `deleteAccount` request that a deletion makes. The hook
 * takes care of leaving the screen, so nothing has to follow here.
 */
function useSignOut(walletId: string) {
  const runBehindOverlay = useBehindOverlay();
  const remove = useRemoveZivederWallet('Remove Wallet');
  return () => runBehindOverlay(() => remove(walletId));
}

/** Shows the recovery password after `AuthService.confirmOwner`. */
export function useShowPassword(walletId = '') {
  const navigation = useCompositedMainNavigation();
  return async () => {
    // A refused check ends here without a message. The check has to come first, since the password
    // screen's gate counts as passed from the start.
    if (await AuthService.confirmOwner()) navigation.navigate('ViewRecoveryPassword', { walletId });
  };
}
