/*
 * Shows one bottom sheet for two kinds of targets and dispatches the new nickname to the matching
 * action. The parent presents the sheet through `ref` and says by `target` what is renamed. Both
 * callbacks for saving and cancelling merely close the sheet; the name reaches the store through
 * `onLeave`, which calls `rename`.
 */
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { Wallet } from 'app/design-system/icons/Wallet';
import appLabels from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { setAccountNickname, setWalletNickname } from 'app/wallets/state/walletSlice';
import type { WalletAccount, WalletData } from 'app/wallets/walletRecords';
import type { Ref } from 'react';
import { NameField } from '../NameField';

const label = appLabels.manageWallet;

/**
 * The two cases are told apart by the key that is present: `'wallet' in target` decides both the
 * look of the sheet and the action that is dispatched.
 */
export type Renamed = { wallet: WalletData } | { account: WalletAccount };

interface RenameSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  target: Renamed | undefined;
}

/** Renames a wallet or an account. The new name is saved however the sheet closes, except by "Cancel". */
export function RenameSheet({ ref, target }: RenameSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const dispatch = useAppDispatch();
  const close = () => sheet.current?.dismiss();
  const rename = (nickname: string) => {
    if (!target) return;
    if ('wallet' in target) {
      trackClick(TrackingCategory.Wallet, 'Rename Wallet');
      dispatch(setWalletNickname({ id: target.wallet.id, nickname }));
    } else {
      // An account is identified by its wallet and its address together, so both go into the
      // action.
      const { walletId, address } = target.account;
      dispatch(setAccountNickname({ walletId, address, nickname }));
    }
  };
  // Before the first rename there is nothing to show, but the modal must be mounted all the same:
  // the parent calls `present` through this ref in the very handler that sets the target.
  if (!target) return <BottomSheet.Modal ref={sheet}>{null}</BottomSheet.Modal>;
  const isWallet = 'wallet' in target;
  const title = isWallet ? label.renameWalletSheet : label.renameAddressSheet;
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView px="20">
        <BottomSheet.Title>{title}</BottomSheet.Title>
        <View alignItems="center" mb="16">
          {isWallet ? (
            <View
              width={64}
              height={64}
              alignItems="center"
              justifyContent="center"
              borderRadius="circle"
              backgroundColor="surface-subdued"
            >
              <Wallet size={28} />
            </View>
          ) : (
            <MarbleAvatar name={target.account.address} size={64} />
          )}
        </View>
        <NameField
          name={isWallet ? target.wallet.nickname : target.account.nickname}
          label={title}
          supportBottomSheet
          onSave={close}
          onCancel={close}
          onLeave={rename}
        />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
