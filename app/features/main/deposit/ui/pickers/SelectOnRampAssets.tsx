/*
 * Turns the app's fungible tokens into deposit assets and leads from the tapped one to the
 * "BuyToken" screen. The user's local currency is looked up behind an overlay first, because that
 * screen takes it as a parameter.
 */
import { ChainSymbol } from 'app/chains/ChainSymbol';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useLatestHandler } from 'app/design-system/base/hooks';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { useFungibleTokenList } from 'app/holdings/ui/useTokens';
import { useMemo } from 'react';
import type { DepositAsset } from '../../rules/depositAssets';
import { findLocalFiat } from '../../state/purchaseProviders';
import { PickerScreen } from './PickerScreen';
import { SimpleAssetsList } from './SimpleAssetsList';

/**
 * One shared array keeps the default's identity, so `useMemo` below doesn't map again on each
 * render while there are no tokens.
 */
const NO_TOKENS: FungibleToken[] = [];

/** Lets the user choose a token to buy with fiat money. */
export function SelectOnRampAssets() {
  const navigation = useCompositedMainNavigation();
  const runBehindOverlay = useBehindOverlay();
  const { tokens = NO_TOKENS, isLoading } = useFungibleTokenList();
  const assets = useMemo(() => tokens.map(toAsset), [tokens]);
  const buy = useLatestHandler(({ symbol, chainId }: DepositAsset) =>
    runBehindOverlay(async () => {
      const currency = await findLocalFiat();
      // The user may leave during the lookup. Replacing the screen then would pull them away from
      // where they went.
      if (!navigation.isFocused()) return;
      // Replaces this list. The back button of "BuyToken" opens the list again.
      navigation.replace('BuyToken', { currency, tokenSymbol: symbol, chainId });
    }),
  );
  return (
    <PickerScreen>
      <SimpleAssetsList data={isLoading ? undefined : assets} onItemPress={buy} />
    </PickerScreen>
  );
}

/**
 * No exchange with symbols of its own is involved, so the token's symbol serves as
 * `exchangeSymbol` too. A chain without an entry in `ChainSymbol` gets an empty network symbol
 * instead of `undefined`.
 */
const toAsset = ({ symbol, name, logoUrl, chainId, address }: FungibleToken): DepositAsset => ({
  symbol,
  exchangeSymbol: symbol,
  name,
  logoUrl,
  chainId,
  address,
  networkSymbol: ChainSymbol[chainId] ?? '',
});
