/*
 * Offers the import methods in a bottom sheet and sends the user to the flow for the one they
 * pick. A pick first dismisses the sheet and then hands `open` to `requestInteractions`, so the
 * next screen isn't opened within the press itself. `open` maps the method to a navigation call or
 * to the e-mail login, and records the click for the cases that don't return earlier.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { requestInteractions } from 'app/design-system/time/waiting';
import { ImportMethods, MethodType } from 'app/wallets/ui/ImportMethods';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { useWalletByEmail } from 'app/wallets/ziveder/ui/useWalletByEmail';
import type { Ref } from 'react';

/** Lists the ways to import another wallet. */
export function ImportWalletSheet({ ref }: { ref: Ref<BottomSheetModalHandle> }) {
  const sheet = useForwardBottomSheetModal(ref);
  const navigation = useCompositedMainNavigation();
  const continueWithEmail = useWalletByEmail({
    mode: 'login',
    type: 'add',
    category: TrackingCategory.Wallet,
  });
  const { seedsReachLimit } = useCheckWalletLimit();
  const open = (type: MethodType) => {
    switch (type) {
      case MethodType.EMAIL:
        // Returns before the shared tracking below; the tracking category was already given to the
        // hook above.
        continueWithEmail();
        return;
      case MethodType.CLOUD_BACKUP:
        // The limit is checked before navigating, so a refused user gets only the dialog and no
        // click is recorded.
        if (seedsReachLimit) {
          showReachLimitSeedsDialog();
          return;
        }
        navigation.navigate('CloudSyncList', { restoreMode: 'conventional' });
        trackClick(TrackingCategory.Wallet, 'Login - Cloud Backup');
        return;
      case MethodType.SEED_OR_PRIVATE_KEY:
        navigation.navigate('ImportSeed', { isAddMore: true });
        // Leaves the switch instead of returning, so that the click is recorded by the shared call
        // after it.
        break;
      case MethodType.WATCH_ADDRESS:
        navigation.navigate('WatchAddress', { mode: 'add' });
    }
    // Analytics use this name for watched addresses too.
    trackClick(TrackingCategory.Wallet, 'Login - Recovery Phrase');
  };
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView>
        <BottomSheet.Title>{appLabels.manageWallet.importWallet}</BottomSheet.Title>
        <ImportMethods
          mx="20"
          onMethodSelected={type => {
            sheet.current?.dismiss();
            requestInteractions(() => open(type), 0);
          }}
        />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
