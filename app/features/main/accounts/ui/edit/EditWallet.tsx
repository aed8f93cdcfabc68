/*
 * Lists all wallets with their accounts and turns each tap into a rename or a removal. A rename
 * stores its target in state and presents `RenameSheet`. Removals take one of two paths: an
 * account that has siblings in its wallet is removed right here by `useRemoveAccount`, while a
 * whole wallet, the last account of a wallet or a reset goes through `askToRemove` to
 * `DeleteWalletSheet`. Both sheets stay mounted at the bottom of the screen, so that their refs
 * can be used from any row.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, useBottomSheetModal, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { EdgeScrollView } from 'app/design-system/list/EdgeScroll';
import { AuthService } from 'app/lock/AuthService';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';
import { removeAccount } from 'app/wallets/state/editAccounts';
import type { WalletWithAccounts } from 'app/wallets/state/selectWallets';
import { useAllWallets } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { WalletType } from 'kits/wallet/WalletType';
import { useState } from 'react';
import { FadeInDown } from 'react-native-reanimated';
import { useBackupFirst } from '../ziveder/useRemoveZivederWallet';
import { AccountRows, RemoveButton, RenameButton } from './AccountRows';
import { DeleteWalletSheet, type Removal } from './DeleteWalletSheet';
import { type Renamed, RenameSheet } from './RenameSheet';

const label = appLabels.manageWallet;

/** Where wallets and accounts are renamed, put in order and removed. */
export function EditWallet({ onDone }: { onDone: () => void }) {
  const wallets = useAllWallets();
  const renameSheet = useBottomSheetModal();
  const deleteSheet = useBottomSheetModal();
  // Stays `undefined` until the first rename. Nothing clears it when the sheet closes; the next
  // rename replaces it.
  const [renamed, setRenamed] = useState<Renamed>();
  const [removal, setRemoval] = useState<Removal>({});
  const removeOne = useRemoveAccount();
  const askForBackup = useBackupFirst();

  // The state is set in the same handler that presents the sheet, so the sheet renders with the
  // new target and not with that of an earlier rename.
  const rename = (target: Renamed) => {
    setRenamed(target);
    renameSheet.current?.present();
  };
  // `setRemoval` is inside `present`, so the sheet's content doesn't change before the sheet is
  // really going to open. If the backup question ends without calling `present`, the state stays
  // as it was.
  const askToRemove = (next: Removal) => {
    const present = () => {
      setRemoval(next);
      deleteSheet.current?.present();
    };
    // A reset may come without a wallet, hence `?.`. Example: with three wallets, removing a
    // `SEED_PHRASE` one presents the sheet at once, while removing an `MPC` one, or resetting,
    // hands `present` to `askForBackup` first.
    if (next.isReset || next.wallet?.type === WalletType.MPC) askForBackup(present);
    else present();
  };
  // Removing the only wallet counts as a reset: with one wallet `isReset` is true, with two it is
  // false.
  const removeWallet = (wallet: WalletWithAccounts) =>
    askToRemove({ wallet, isReset: wallets.length === 1 });
  // A wallet never loses its last account on its own here. With two accounts, one is removed by
  // `removeOne`; with one account, the tap becomes the removal of the whole wallet, and if that is
  // also the only wallet, a reset.
  const remove = (wallet: WalletWithAccounts, account: WalletAccount) => {
    const isLast = wallet.accounts.length === 1;
    // Sent before any confirmation, so the event counts taps and not completed removals.
    trackClick(TrackingCategory.Wallet, 'Edit Wallet - Delete Address', {
      type: wallet.type,
      is_last_account: isLast,
      is_last_wallet: wallets.length === 1,
    });
    if (isLast) removeWallet(wallet);
    else void removeOne(wallet, account);
  };

  return (
    <ScreenBox px="0">
      <View alignItems="flex-end" px="20" py="12">
        <Button variant="plain-no-padding" onPress={onDone}>
          {label.doneBtn}
        </Button>
      </View>
      <EdgeScrollView showsVerticalScrollIndicator={false}>
        <ReanimatedView entering={FadeInDown} px="20" gap="24" pb="32">
          {wallets.map(wallet => (
            <View key={wallet.id}>
              <WalletHeading
                wallet={wallet}
                onRename={() => {
                  trackClick(TrackingCategory.Wallet, 'Edit Wallet - Rename Wallet');
                  rename({ wallet });
                }}
                onRemove={() => {
                  trackClick(TrackingCategory.Wallet, 'Delete Wallet');
                  removeWallet(wallet);
                  trackClick(TrackingCategory.Wallet, 'Edit Wallet - Delete Wallet');
                }}
              />
              <AccountRows
                wallet={wallet}
                onRename={account => {
                  trackClick(TrackingCategory.Wallet, 'Edit Wallet - Rename Address');
                  rename({ account });
                }}
                onRemove={account => remove(wallet, account)}
              />
            </View>
          ))}
        </ReanimatedView>
      </EdgeScrollView>
      <Button
        variant="plain-critical"
        onPress={() => {
          // No wallet is passed, because a reset isn't tied to one. `isReset` alone is enough for
          // `askToRemove` to ask for the backup.
          askToRemove({ isReset: true });
          trackClick(TrackingCategory.Wallet, 'Edit Wallet - Reset App');
        }}
      >
        {label.resetBtn}
      </Button>
      <RenameSheet ref={renameSheet} target={renamed} />
      <DeleteWalletSheet ref={deleteSheet} removal={removal} />
    </ScreenBox>
  );
}

interface WalletHeadingProps {
  wallet: WalletWithAccounts;
  onRename: () => void;
  onRemove: () => void;
}

/**
 * Every wallet can be removed from its heading, but the rename button appears for `SEED_PHRASE`
 * wallets alone. The names of accounts are changed in the rows below.
 */
function WalletHeading({ wallet, onRename, onRemove }: WalletHeadingProps) {
  return (
    <View flexDirection="row" alignItems="center" gap="12" mb="8">
      <RemoveButton name={wallet.nickname} onPress={onRemove} />
      <Text role="heading" variant="body-m-strong" numberOfLines={1} flex={1}>
        {wallet.nickname}
      </Text>
      {wallet.type === WalletType.SEED_PHRASE && (
        <RenameButton name={wallet.nickname} onPress={onRename} />
      )}
    </View>
  );
}

/** Removes an account that isn't the last one of its wallet, after `AuthService.confirmOwner`. */
function useRemoveAccount() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  // The order matters: the prompt for a key, then the owner's confirmation, then the overlay.
  // Declining either question returns before anything has been dispatched.
  return async ({ id: walletId, type }: WalletWithAccounts, { address }: WalletAccount) => {
    // An additional prompt: a private key can't be derived again, and face recognition may confirm before the user has
    // read anything.
    if (type === WalletType.PRIVATE_KEY && !(await askForKey())) return;
    if (!(await AuthService.confirmOwner())) return;
    await runBehindOverlay(async ({ settle }) => {
      // `unwrap` turns a rejected thunk into an exception, so after a failure the code neither
      // navigates nor waits for `settle`.
      const wasCurrent = await dispatch(removeAccount({ walletId, address })).unwrap();
      // Leaves this screen if the thunk reports that the current account was removed; otherwise
      // the user stays in the list and can go on editing.
      if (wasCurrent) navigation.popTo('Home', { screen: 'Portfolio' });
      // The next row moves up under the finger: the second tap of a double tap would remove that account too.
      await settle();
    });
  };
}

/**
 * The two button texts come after the spread, so they win over fields of the same name in
 * `label.removeKey`.
 */
const askForKey = () =>
  confirmByAlert({ ...label.removeKey, cancel: label.cancelBtn, agree: label.deleteBtn });
