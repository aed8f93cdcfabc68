/*
 * Runs the purchase screen from the first amount to the seller's page. The currency from useFiat
 * determines the limits, the limits give the starting amount, and currency and amount together go
 * to useSellers for the quotes. The hooks must stay in that order because each takes the results
 * of the earlier ones. Pressing the button leads to openShop, directly or, for Ramp, by way of
 * RampNotice. Every input below reports back through the setters of these hooks, which starts the
 * chain again.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useOpenInAppBrowser } from 'app/core/links/openLinks';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { Button, ScreenBox, useBottomSheetModal } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { ChainId } from 'kits/chains';
import { findPurchaseError } from '../../rules/findPurchaseError';
import { BuyQuoteInput } from './BuyQuoteInput';
import { ProviderFiatSelect } from './ProviderFiatSelect';
import { RampNotice } from './RampNotice';
import { useFiat } from './useFiat';
import { useMoneyAmount } from './useMoneyAmount';
import { usePurchaseLimits } from './usePurchaseLimits';
import { useSellers } from './useSellers';

const label = appLabels.buyToken;

/** Asks for the amount and the seller of a purchase. The user pays on the seller's page. */
export function BuyToken() {
  const { params } = useRoute<RouteProp<MainParams, 'BuyToken'>>();
  // Route parameters are optional; without them the screen sells KEL on Kestrel for US dollars.
  const { currency = 'usd', tokenSymbol = 'KEL', chainId = ChainId.KESTREL } = params;
  const navigation = useCompositedMainNavigation();
  const notice = useBottomSheetModal();
  const account = useCurrentAccount();
  const runBehindOverlay = useBehindOverlay();

  // Several of these hooks return an `isLoading`, so the rest objects `fiats`, `range` and
  // `quotes` keep the flags apart.
  const { fiat, setFiat, ...fiats } = useFiat(currency);
  const { limits, ...range } = usePurchaseLimits({ fiat, tokenSymbol, chainId });
  // Both flags are needed. Until the currencies have loaded, `fiat` is a placeholder in dollars,
  // and limits that arrive for it may not belong to the currency the user asked for.
  const areLimitsLoading = fiats.isLoading || range.isLoading;
  const [amount, typeAmount] = useMoneyAmount(fiat, limits);
  const error = findPurchaseError(amount, fiat, limits);
  const { sellers, selected, select, ...quotes } = useSellers({
    fiat,
    tokenSymbol,
    amount: Number(amount),
    chainId,
  });
  // The first amount is the minimum, so it is known only once the limits have loaded.
  const isLoading = quotes.isLoading || areLimitsLoading;
  const quote = selected?.quote;
  // A maximum of exactly 0 blocks the purchase. Unknown limits pass this first test, so then the
  // quote alone decides: 0.0005 tokens or more can be bought, while 0.0004 or a missing quote
  // can't.
  const isSold = limits?.maxPurchaseAmount !== 0 && isWorthIt(quote?.cryptoReceive);

  const openPage = useOpenInAppBrowser();
  const openShop = () =>
    runBehindOverlay(async () => {
      // Without a seller or an account there is nobody to buy from or to deliver to, so nothing
      // opens and no message appears.
      if (!selected || !account) return;
      try {
        const url = await selected.provider.getBuyUrl(
          fiat.fiat.code,
          tokenSymbol,
          Number(amount),
          account.address,
          'dark',
          // Fills in the e-mail address of users who sign in by e-mail.
          findMpcWallet(account.walletId)?.getState().auth.email || undefined,
          chainId,
        );
        // Not awaited, so the work behind the overlay ends once opening has started, not when the
        // user is done with the page.
        void openPage(url);
      } catch (failure) {
        // A failure to get the address of the page is logged and shown as a toast; the screen
        // keeps its amount and seller, so the user can press the button again.
        Log.error('getBuyUrl', failure);
        Toast.arise({ content: label.failed, intent: 'danger' });
      }
    });
  // For Ramp this only presents the notice. The shop opens later, when RampNotice calls `onAgree`,
  // which is the same openShop.
  const next = () => {
    if (selected?.provider.id === 'ramp') notice.current?.present();
    else void openShop();
  };
  return (
    <ScreenBox>
      <TopHeader
        prefixButton={<BackButton onPress={() => navigation.replace('SelectOnRampAssets')} />}
        suffixButton={
          <Button
            variant="plain-no-padding"
            onPress={() => navigation.popTo('Home', { screen: 'Portfolio' })}
          >
            {commonLabel.done}
          </Button>
        }
      >
        {appLabels.formatString(label.title, toSymbol(tokenSymbol).toUpperCase())}
      </TopHeader>
      <BuyQuoteInput
        amount={amount}
        fiat={fiat}
        tokenSymbol={tokenSymbol}
        received={quote?.cryptoReceive}
        isQuoteLoading={isLoading}
        error={error}
        limits={limits}
        areLimitsLoading={areLimitsLoading}
      />
      <ProviderFiatSelect
        sellers={sellers}
        selected={selected}
        onSelectProvider={select}
        isLoading={isLoading}
        fiat={fiat}
        onSelectFiat={setFiat}
        tokenSymbol={tokenSymbol}
      />
      <DecimalPad autoFocus decimals={2} value={amount} onSetValue={typeAmount} />
      <Button mt="12" mb="16" disabled={isLoading || !isSold || error !== undefined} onPress={next}>
        {label.next}
      </Button>
      <RampNotice ref={notice} onAgree={openShop} />
    </ScreenBox>
  );
}

/** Smaller amounts would be shown as 0. */
const isWorthIt = (received = 0): boolean => received >= 0.0005;
