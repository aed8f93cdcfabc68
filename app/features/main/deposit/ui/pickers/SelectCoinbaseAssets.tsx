/*
 * Lists the assets offered through Coinbase and opens its payment page in the in-app browser for
 * the one that is tapped. The page's address carries the owner's wallet and that single asset.
 */
import { BUY_PAGES_URL, COINBASE_PAY_APP_ID } from 'app/core/config/buildConfig';
import { useOpenInAppBrowser } from 'app/core/links/openLinks';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { generateOnRampURL } from 'kits/onramp';
import type { DepositAsset } from '../../rules/depositAssets';
import { loadCoinbaseAssets } from '../../state/loadAssets';
import { PickerScreen } from './PickerScreen';
import { SimpleAssetsList } from './SimpleAssetsList';
import { useExchangeAssets } from './useExchangeAssets';

/**
 * A configured base gets `/coinbase` appended, so it should have no trailing slash. Without a
 * base, Coinbase's own page opens directly.
 */
const PAGE_URL = BUY_PAGES_URL
  ? `${BUY_PAGES_URL}/coinbase`
  : 'https://pay.coinbase.com/buy/select-asset';

/** Lets the user choose what to buy at Coinbase, or to transfer from an account there. */
export function SelectCoinbaseAssets() {
  const assets = useExchangeAssets(loadCoinbaseAssets, appLabels.depositAssets.coinbase);
  const address = useOwnerAddress();
  const openShop = useOpenInAppBrowser();
  const open = useLatestHandler(({ exchangeSymbol }: DepositAsset) => {
    // The page needs a wallet to deliver to, so no browser opens without an address.
    if (!address) return;
    // Naming only the tapped symbol limits the offer for this wallet to that asset.
    const destinationWallets = [{ address, assets: [exchangeSymbol] }];
    void openShop(
      generateOnRampURL({ appId: COINBASE_PAY_APP_ID, destinationWallets, pageUrl: PAGE_URL }),
    );
  });
  return (
    <PickerScreen>
      <SimpleAssetsList data={assets} onItemPress={open} />
    </PickerScreen>
  );
}
