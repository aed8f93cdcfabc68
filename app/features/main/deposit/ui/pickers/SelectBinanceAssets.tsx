/*
 * Lists the assets that can be withdrawn from Binance and starts a withdrawal to the owner's
 * address when one is tapped. `useExchangeAssets` supplies the list, and `openBinance` runs behind
 * an overlay. The status with which its `end` promise resolves picks the toast to show.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { DepositAsset } from '../../rules/depositAssets';
import { type BinancePayStatus, binancePay } from '../../state/BinancePay';
import { loadBinanceAssets } from '../../state/loadAssets';
import { PickerScreen } from './PickerScreen';
import { SimpleAssetsList } from './SimpleAssetsList';
import { useExchangeAssets } from './useExchangeAssets';

const label = appLabels.depositAssets;

/**
 * `satisfies` makes the compiler demand an entry for each `BinancePayStatus`, so the lookup by
 * status below finds a toast.
 */
const TOASTS = {
  success: { content: label.success, intent: 'success' },
  cancelled: { content: label.cancelled, intent: 'danger' },
  failed: { content: label.failed, intent: 'warning' },
} as const satisfies Record<BinancePayStatus, object>;

/** Lets the user choose what to withdraw from an account at Binance. */
export function SelectBinanceAssets() {
  const navigation = useCompositedMainNavigation();
  const runBehindOverlay = useBehindOverlay();
  const assets = useExchangeAssets(loadBinanceAssets, label.binance);
  const receipient = useOwnerAddress();
  const withdraw = useLatestHandler(({ exchangeSymbol, address, networkSymbol }: DepositAsset) => {
    // Without an owner address the withdrawal has no destination, so the tap does nothing.
    if (!receipient) return;
    void runBehindOverlay(async () => {
      const { end } = await binancePay.openBinance({
        token: exchangeSymbol,
        tokenAddress: address,
        network: networkSymbol,
        receipient,
      });
      // Not awaited: the overlay's task finishes once Binance is opened and doesn't last until the
      // payment ends.
      void end.then(status => {
        // If the user has opened another screen meanwhile, that screen stays.
        if (navigation.isFocused()) navigation.popTo('Home', { screen: 'Portfolio' });
        // Runs whether or not the screen has changed, so the user learns the outcome elsewhere in
        // the app too.
        requestInteractions(() => Toast.arise(TOASTS[status]));
      });
    });
  });
  return (
    <PickerScreen>
      <SimpleAssetsList data={assets} onItemPress={withdraw} />
    </PickerScreen>
  );
}
