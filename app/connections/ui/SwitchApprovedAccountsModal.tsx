/*
 * A bottom sheet with a title, a back button and the user's accounts in sections. The parent opens
 * it through `ref`. A tap on an account dismisses the sheet and hands the account to `onSwitch`;
 * storing the choice is up to the parent, which passes it back as `selected`.
 */
import { BottomSheet, View } from 'app/design-system';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { HIDDEN_BY_LOW_SHEET } from 'app/design-system/screen/screenSizes';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { AccountSections } from 'app/wallets/ui/AccountSections';
import { useAllWallets } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { canSign } from 'kits/wallet/WalletType';
import type { Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/**
 * With dynamic sizing off, the sheet rests at one of these heights, however many accounts there
 * are. At the lower one, the list's bottom padding lets the last accounts scroll into view.
 */
const HEIGHTS = ['60%', '100%'];

interface SwitchApprovedAccountsModalProps {
  ref: Ref<BottomSheetModalHandle>;
  /**
   * Compared by address. With null or undefined, no account is marked.
   */
  selected?: WalletAccount | null;
  onSwitch: (account: WalletAccount) => void;
}

/** Lets the user choose the account that a dApp may use. Lists only accounts that can sign. */
export function SwitchApprovedAccountsModal({
  ref,
  selected,
  onSwitch,
}: SwitchApprovedAccountsModalProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { bottom } = useSafeAreaInsets();
  // The type belongs to the wallet, so a wallet stays or goes with all its accounts.
  const wallets = useAllWallets().filter(({ type }) => canSign(type));
  const close = () => sheet.current?.dismiss();
  return (
    <BottomSheet.Modal
      ref={sheet}
      snapPoints={HEIGHTS}
      enableDynamicSizing={false}
      enableOverDrag={false}
    >
      <View justifyContent="center" mt="8" mb="16">
        <BottomSheet.Title mt="0" mb="0">
          {appLabels.switchApprovedAccountsModal.title}
        </BottomSheet.Title>
        <StyledTouchableOpacity
          position="absolute"
          left={20}
          accessibilityLabel={commonLabel.back}
          onPress={close}
        >
          <CaretLeft size={24} />
        </StyledTouchableOpacity>
      </View>
      <AccountSections
        wallets={wallets}
        headingStyle={{ variant: 'label-m', mb: '12' }}
        contentContainerStyle={{ paddingBottom: HIDDEN_BY_LOW_SHEET + bottom + 20 }}
        renderAccount={account => (
          <AccountInfo
            address={account.address}
            selected={account.address === selected?.address}
            onPress={() => {
              // Before `onSwitch`, so that the sheet goes away even if the callback throws. The
              // account that is already selected is reported too.
              close();
              onSwitch(account);
            }}
          />
        )}
      />
    </BottomSheet.Modal>
  );
}
