/*
 * Guides the user through removing a wallet or resetting the app. The sheet first shows a warning
 * that depends on the wallet's type, with a way to back up where there is something to back up,
 * and then a swipe to confirm. After the swipe the sheet closes, the owner has to be confirmed,
 * and only then does the removal run behind an overlay. `isSure` selects the step, and the
 * `Removal` passed in decides the texts, the backup route and which of the two actions is
 * dispatched.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Button, Text } from 'app/design-system';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { FramedIcon } from 'app/design-system/layout/FramedIcon';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { SwipeToConfirm } from 'app/design-system/swipe/SwipeToConfirmModal';
import { sleepAsync } from 'app/design-system/time/waiting';
import { AuthService } from 'app/lock/AuthService';
import { removeWalletFromList } from 'app/wallets/state/editAccounts';
import { resetWallet } from 'app/wallets/state/removeWallets';
import type { WalletWithAccounts } from 'app/wallets/state/selectWallets';
import { WalletType } from 'kits/wallet/WalletType';
import { type Ref, useState } from 'react';
import { useShowPassword } from '../ziveder/ZivederAddress';

const label = appLabels.manageWallet;

/** What the user wants to remove: a wallet, or everything if `isReset`. If both are set, the wallet is the last one. */
export interface Removal {
  wallet?: WalletWithAccounts;
  isReset?: boolean;
}

/**
 * Types without an entry get the seed phrase warning from `toWarning`.
 */
const WARNINGS: Partial<Record<WalletType, { title: string; message: string }>> = {
  [WalletType.MPC]: label.deleteWarnings.mpc,
  [WalletType.PRIVATE_KEY]: label.deleteWarnings.privateKey,
  [WalletType.ADDRESS]: label.deleteWarnings.watched,
};

/**
 * A reset takes precedence over the wallet's type: a last wallet that is a private key, with
 * `isReset` set, shows the reset text and not the private key text. Without a reset, a missing
 * wallet also ends at the seed warning.
 */
const toWarning = ({ wallet, isReset }: Removal) =>
  isReset ? label.resetApp : ((wallet && WARNINGS[wallet.type]) ?? label.deleteWarnings.seed);

interface DeleteWalletSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  removal: Removal;
}

/** Warns of what would be lost, offers a backup, and removes the wallet only after a swipe. */
export function DeleteWalletSheet({ ref, removal }: DeleteWalletSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  // False shows the warning and true the swipe. It is reset on dismissal, because the component
  // stays mounted and would otherwise reopen at the swipe.
  const [isSure, setSure] = useState(false);
  const close = () => sheet.current?.dismiss();
  const remove = useRemoval(removal);
  const track = (name: string) =>
    trackClick(TrackingCategory.Wallet, name, { type: removal.wallet?.type });
  // Must be called here: the sheet's content is rendered outside the navigators.
  const navigation = useCompositedMainNavigation();
  const showPassword = useShowPassword(removal.wallet?.id);
  // Closes the sheet before it opens anything else, and removes nothing. Which way it goes depends
  // on the wallet: the password for MPC, the recovery phrase for other wallets, and the settings
  // if no single wallet was given. `WarningStep` decides whether the button that leads here is
  // shown at all.
  const backUp = () => {
    track('Edit Wallet - Delete Wallet - Backup');
    close();
    if (removal.wallet?.type === WalletType.MPC) void showPassword();
    else if (removal.wallet) navigation.navigate('RecoveryPhrase', { walletId: removal.wallet.id });
    else navigation.navigate('Settings');
  };
  // The click is recorded before the owner is confirmed, so it counts completed swipes and not
  // completed removals.
  const swiped = async () => {
    track('Edit Wallet - Delete Wallet Confirmed');
    close();
    await remove();
  };
  return (
    <BottomSheet.Modal
      ref={sheet}
      // Otherwise, a swipe to confirm that drifts downwards would close the sheet.
      enableContentPanningGesture={!isSure}
      onDismiss={() => setSure(false)}
    >
      <BottomSheet.StyledView px="20" gap="16">
        {isSure ? (
          <SwipeToConfirm
            title={label.swipeToConfirm}
            confirmBtn={removal.isReset ? label.swipeToReset : label.swipeToRemove}
            onConfirmed={swiped}
            onCancel={() => {
              close();
              track('Edit Wallet - Delete Wallet - Cancel');
            }}
          />
        ) : (
          <WarningStep
            removal={removal}
            onBackup={backUp}
            onAgree={() => {
              setSure(true);
              track('Edit Wallet - Delete Wallet - Delete');
            }}
            onRefuse={close}
          />
        )}
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}

/**
 * Follows the same three cases as `backUp`, so change both together; otherwise the button would
 * promise something other than what it opens.
 */
function toBackupLabel(wallet: Removal['wallet']): string {
  if (!wallet) return label.visitSettings;
  return wallet.type === WalletType.MPC ? label.backupPasswordBtn : label.backupBtn;
}

interface WarningStepProps {
  removal: Removal;
  onBackup: () => void;
  onAgree: () => void;
  onRefuse: () => void;
}

function WarningStep({ removal, onBackup, onAgree, onRefuse }: WarningStepProps) {
  const { wallet, isReset } = removal;
  const { title, message } = toWarning(removal);
  const isWatched = wallet?.type === WalletType.ADDRESS;
  // False for watched addresses and private keys. With no wallet at all, both comparisons hold, so
  // a plain reset still offers the button, labelled to visit the settings.
  const hasBackup = !isWatched && wallet?.type !== WalletType.PRIVATE_KEY;
  return (
    <>
      <FramedIcon
        mt="16"
        borderWidth={1}
        borderColor="border-warning"
        backgroundColor="surface-warning"
      >
        <Warning size={40} weight="fill" color="icon-warning" />
      </FramedIcon>
      <BottomSheet.Title mb="0">{title}</BottomSheet.Title>
      <Text variant="body-s" color="text-subdued" textAlign="center" mb="8">
        {message}
      </Text>
      {hasBackup && <Button onPress={onBackup}>{toBackupLabel(wallet)}</Button>}
      {isWatched ? (
        <>
          <Button onPress={onAgree}>{appLabels.buttons.yes}</Button>
          <Button variant="secondary" onPress={onRefuse}>
            {appLabels.buttons.no}
          </Button>
        </>
      ) : (
        <Button variant="plain-critical" onPress={onAgree}>
          {isReset ? label.resetBtn : label.deleteBtn}
        </Button>
      )}
    </>
  );
}

/**
 * Counted from the request to close the sheet, so that the owner check doesn't start while the
 * sheet is still moving.
 */
const SHEET_GONE_MS = 500;

/** Removes the wallet or resets the app, after `AuthService.confirmOwner`. */
function useRemoval({ wallet, isReset }: Removal) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  return async () => {
    await sleepAsync(SHEET_GONE_MS);
    // A refused check ends here, before the overlay appears and before anything is dispatched.
    if (!(await AuthService.confirmOwner())) return;
    await runBehindOverlay(async () => {
      // `unwrap` turns a failed thunk into a thrown error. Without it, a failure would pass for a
      // finished reset, and below, the rejected action would be truthy and lead to the navigation.
      if (isReset) await dispatch(resetWallet()).unwrap();
      else if (wallet && (await dispatch(removeWalletFromList({ walletId: wallet.id })).unwrap())) {
        // Reached only if the thunk returns a truthy result; otherwise the user stays on the
        // current screen.
        navigation.popTo('Home', { screen: 'Portfolio' });
      }
    });
  };
}
