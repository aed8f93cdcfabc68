/*
 * Presents the accounts in a bottom sheet, with a fixed footer that leads to wallet management
 * and, if the backup share failed, a warning that leads to the backup. A tap on an account closes
 * the sheet first and then passes the account to the function from `usePickAccount`, which
 * switches to it or reports its ended session. The footer and the list compute the footer's height
 * with the same hook, so that the last account can scroll clear of it.
 */
import { BottomSheetFooter, type BottomSheetFooterProps } from '@gorhom/bottom-sheet';
import { setExpiredSessionType } from 'app/core/app/appSlice';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Button, useSorrel } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { WarningView } from 'app/design-system/layout/WarningView';
import {
  getBottomsheetBottomPadding,
  HIDDEN_BY_LOW_SHEET,
  SCREEN_HEIGHT,
} from 'app/design-system/screen/screenSizes';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { requestInteractions } from 'app/design-system/time/waiting';
import { changeAccount } from 'app/wallets/state/authSlice';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { AccountSections } from 'app/wallets/ui/AccountSections';
import { useAllWallets, useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type Ref, useCallback } from 'react';
import type { ViewStyle } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/**
 * The sheet opens at the lower height and can be pulled up to the full one: 480 and 800 on a
 * screen of 800.
 */
const HEIGHTS = [0.6 * SCREEN_HEIGHT, SCREEN_HEIGHT];
const LEAST_BOTTOM_SPACE = 24;
/**
 * Without the space below the button, which `useFooterHeight` adds.
 */
const FOOTER_HEIGHT = 100;

/** Lists all accounts by wallet, so that the user can switch to another one. */
export const SwitchAccountSheet = memo(function SwitchAccountSheet({
  ref,
}: {
  ref: Ref<BottomSheetModalHandle>;
}) {
  // Connects the parent's ref with a local one: the parent opens the sheet, and the handlers here
  // close it.
  const sheet = useForwardBottomSheetModal(ref);
  const navigation = useCompositedMainNavigation();
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  const wallets = useAllWallets();
  const pick = usePickAccount();
  const footerHeight = useFooterHeight();

  const close = () => sheet.current?.dismiss();
  const backUp = () => {
    close();
    navigation.navigate('SetupRecoveryPassword', { type: 'backup' });
    trackClick(TrackingCategory.Wallet, 'Switch Address - Backup Share');
  };
  // Navigation waits until after the call that closes the sheet, so that the two don't start in
  // the same step.
  const manage = useLatestHandler(() => {
    close();
    requestInteractions(() => {
      navigation.navigate('ManageWallet');
      trackClick(TrackingCategory.Wallet, 'Switch Address - Manage Wallet');
    }, 0);
  });
  // The sheet uses this function as a component type. A new function on each render would make
  // React mount the footer anew and replay its entrance, hence the `useCallback`.
  const renderFooter = useCallback(
    (props: BottomSheetFooterProps) => <Footer {...props} onPress={manage} />,
    [manage],
  );

  // At the lower height, part of the sheet lies below the screen's edge. The list's bottom padding
  // therefore covers that part, the footer and 32 more. `scrollPaddingBottom` lets browsers keep a
  // focused account out of the same covered area.
  return (
    <BottomSheet.Modal
      ref={sheet}
      snapPoints={HEIGHTS}
      enableDynamicSizing={false}
      footerComponent={renderFooter}
    >
      <BottomSheet.Title>{appLabels.manageWallet.title}</BottomSheet.Title>
      {isShareLost && (
        <WarningView
          mx="20"
          my="16"
          title={appLabels.dialog.shareNotBackedUpTitle}
          message={appLabels.dialog.shareNotBackedUpSubtitle}
          suffix={<CaretRight size={16} />}
          onPress={backUp}
        />
      )}
      <AccountSections
        wallets={wallets}
        headingStyle={{ variant: 'label-s', mb: '8' }}
        style={{ scrollPaddingBottom: HIDDEN_BY_LOW_SHEET + footerHeight } as ViewStyle}
        contentContainerStyle={{ paddingBottom: HIDDEN_BY_LOW_SHEET + footerHeight + 32 }}
        renderAccount={account => (
          <SwitchAccountSheetItems
            account={account}
            onPress={() => {
              // Closing comes first, and the switch is deferred, because a change of account
              // updates much of the app. This also holds for an account that needs a new sign-in.
              close();
              requestInteractions(() => pick(account), 0);
            }}
          />
        )}
      />
      <ToastContainer $custom topInset={0} />
    </BottomSheet.Modal>
  );
});

/**
 * An inset of 34 stays 34, while a device without one gets 24.
 */
const useBottomSpace = () => Math.max(useSafeAreaInsets().bottom, LEAST_BOTTOM_SPACE);
/**
 * Gives 134 with an inset of 34, and 124 without one.
 */
const useFooterHeight = () => useBottomSpace() + FOOTER_HEIGHT;

/** Stays at the sheet's lower edge, and the accounts fade out behind it. */
function Footer({ onPress, ...props }: BottomSheetFooterProps & { onPress: () => void }) {
  // The gradient appends `00` to this colour to get its transparent end, as in `#112233` and
  // `#11223300`. This works as long as the theme gives the colour as six hex digits without an
  // alpha value.
  const background = useSorrel().colors['background-default'];
  const bottom = useBottomSpace();
  // Taller than the footer, so that the fade begins above it: with a footer height of 134 it
  // measures 234, and the colour is solid from half of that downwards. It lets touches through, so
  // accounts under the faded part can still be tapped.
  const shade = {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: -32,
    height: useFooterHeight() + 100,
    pointerEvents: 'none',
  } as const;
  // The rest of the props comes from the sheet and positions the footer, so it must be passed on.
  return (
    <BottomSheetFooter {...props}>
      <ReanimatedView
        entering={FadeIn}
        px="20"
        pt="12"
        style={{ paddingBottom: bottom + getBottomsheetBottomPadding() }}
      >
        <LinearGradient
          colors={[`${background}00`, background]}
          locations={[0, 0.5]}
          style={shade}
        />
        <Button variant="subtle" onPress={onPress}>
          {appLabels.manageWallet.manageWallet}
        </Button>
      </ReanimatedView>
    </BottomSheetFooter>
  );
}

/**
 * Returns a function that switches to an account. If the account's session has ended, it asks the user to sign in again
 * instead.
 */
function usePickAccount() {
  const dispatch = useAppDispatch();
  const current = useOwnerAddress();
  return (account: WalletAccount) => {
    // Checked before the comparison with the current address, so that an ended session is reported
    // even for the account in use. Picking the current account with a valid session does nothing
    // here.
    if (account.disabledReason) {
      dispatch(setExpiredSessionType(account.disabledReason));
      trackClick(TrackingCategory.Wallet, 'Switch Address - Disabled Address', {
        type: account.type,
      });
    } else if (account.address !== current) {
      trackClick(TrackingCategory.Wallet, 'Switch Address', { type: account.type });
      // Dispatches a shallow copy of the record. The result isn't awaited.
      void dispatch(changeAccount({ ...account }));
    }
  };
}

interface SwitchAccountSheetItemsProps {
  account: WalletAccount;
  onPress: () => void;
}

/**
 * Compares with the owner's address itself, so the mark moves to another row without the sheet
 * passing the selection down.
 */
function SwitchAccountSheetItems({ account: { address }, onPress }: SwitchAccountSheetItemsProps) {
  const isSelected = useOwnerAddress() === address;
  return <AccountInfo address={address} selected={isSelected} showCopyAddress onPress={onPress} />;
}
