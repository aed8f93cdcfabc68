/*
 * Decides what stands below the swap form: nothing, a way to choose another provider, the fee of a
 * wrap, or the full details. The rows take no quote as a prop. Each one picks the fields it needs
 * through useQuoted, which gives undefined while there is no quote, so a row must cope with that
 * itself. The one piece of local state is whether the additional rows are open.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { Button, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { ReanimatedView } from 'app/design-system/base/View';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import { PriceDown } from 'app/design-system/icons/PriceDown';
import appLabels from 'app/design-system/labels/appLabels';
import { SpringLayout } from 'app/design-system/motion/SpringLayout';
import { SpringPreset } from 'app/design-system/motion/springs';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { device } from 'app/platform/device';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  FadeIn,
  FadeInDown,
  FadeOutUp,
  useAnimatedStyle,
  withSpring,
} from 'react-native-reanimated';
import { DexPriceImpact } from '../form/DexPriceImpact';
import { useIsProviderLost, useQuoted } from '../useQuotes';
import { BestQuoteMarker } from './BestQuoteMarker';
import { DetailsRow } from './DetailsRow';
import { DexFeeDetails } from './DexFeeDetails';
import { DexMaxSlippageDetails } from './DexMaxSlippageDetails';
import { DexNetworkFeeDetails } from './DexNetworkFeeDetails';
import { QuoteProvider } from './QuoteProvider';

const label = appLabels.dexDetails;
/**
 * On a narrower phone, the marker of the best quote would cut the row's label. The list of providers shows the marker,
 * too.
 */
const ROOM_FOR_MARKER = 360;

/** The details of the chosen quote. If the native coin is only wrapped or unwrapped, that is just the network fee. */
export function DexQuoteDetails() {
  // Kept above the early returns, so that the choice outlasts a moment without a quote: details
  // that were open are open again when the next quote arrives.
  const [isExpanded, setExpanded] = useState(false);
  // Has three outcomes: undefined without a quote, true for a wrap, and false for an ordinary
  // swap.
  const isWrap = useQuoted(({ wrapInfo }) => wrapInfo !== undefined);
  const isProviderLost = useIsProviderLost();
  // The comparison with undefined must come first. A plain check for a falsy value would treat a
  // missing quote as an ordinary swap and show the full card. If the provider isn't lost either,
  // the result is false, which renders nothing.
  if (isWrap === undefined) return isProviderLost && <LostProvider />;
  if (isWrap) {
    return (
      <Card>
        <DexNetworkFeeDetails />
      </Card>
    );
  }
  return (
    <View>
      <Card>
        <DexMaxSlippageDetails />
        <DexFeeDetails />
        <DexNetworkFeeDetails />
        <DexWalletDetails />
        {isExpanded && (
          <ReanimatedView entering={FadeIn} style={styles.rows}>
            <DexRateDetails />
            <DetailsRow label={label.priceImpact}>
              <DexPriceImpact />
            </DetailsRow>
            <DexQuoteProviderDetails />
          </ReanimatedView>
        )}
      </Card>
      <ReanimatedView entering={FadeInDown} layout={SpringLayout}>
        <ExpandButton reveal={isExpanded} onPress={() => setExpanded(!isExpanded)} />
      </ReanimatedView>
    </View>
  );
}

/** Shown if the chosen provider offers nothing now, but others do. */
const LostProvider = () => (
  <Card>
    <DexQuoteProviderDetails />
  </Card>
);

// No exit animation in a browser, which would play it above the next screen.
const LEAVING = device.isIOS || device.isAndroid ? FadeOutUp : undefined;

/**
 * The children arrive with the spread props. The card clips its content, so the square rows at its
 * top and bottom follow the rounded corners.
 */
const Card = (props: { children: React.ReactNode }) => (
  <ReanimatedView
    entering={FadeInDown}
    exiting={LEAVING}
    layout={SpringLayout}
    borderRadius="16"
    overflow="hidden"
    backgroundColor="background-default"
    style={styles.rows}
    {...props}
  />
);

/**
 * Used twice: the expanded rows are a single child of the card, so the card's own gap doesn't
 * reach between them.
 */
const styles = StyleSheet.create({
  // The background shows as a thin line between the rows.
  rows: { gap: 1 },
});

/**
 * Here, reveal means that the details are already open. So true gives the label for showing less
 * and a caret turned by 180 degrees.
 */
function ExpandButton({ reveal, onPress }: { reveal: boolean; onPress: () => void }) {
  // The spring starts from the current angle, so a second press in mid-turn reverses the caret
  // without a jump.
  const turn = useAnimatedStyle(() => ({
    transform: [{ rotate: withSpring(reveal ? '180deg' : '0deg', SpringPreset.common) }],
  }));
  return (
    <StyledTouchableOpacity
      alignSelf="center"
      flexDirection="row"
      alignItems="center"
      gap="4"
      p="12"
      aria-expanded={reveal}
      onPress={onPress}
    >
      <Text variant="body-s" color="text-subdued">
        {reveal ? label.less : label.more}
      </Text>
      <ReanimatedView style={turn}>
        <CaretDown size={16} color="icon-subdued" />
      </ReanimatedView>
    </StyledTouchableOpacity>
  );
}

/**
 * Without props, the memo keeps this row from rendering again when the parent expands. It still
 * follows a change of the owner's address through the hook.
 */
const DexWalletDetails = memo(function DexWalletDetails() {
  const address = useOwnerAddress();
  return (
    <DetailsRow label={label.wallet}>
      <MarbleAvatar name={address} size={16} borderRadius="circle" overflow="hidden" />
      <Text variant="body-s">{formatAddress(address)}</Text>
    </DetailsRow>
  );
});

/** How much of the bought token one sold token gives. */
function DexRateDetails() {
  // In the execution price, the base is the sold token and the quote currency is the bought one.
  // Selling 2 of one token for 6 of another gives a price of 3, shown as "1 sold = 3 bought" with
  // the tokens' symbols.
  const sold = useQuoted(({ executionPrice }) => executionPrice.baseCurrency.symbol) ?? '';
  const bought = useQuoted(({ executionPrice }) => executionPrice.quoteCurrency.symbol) ?? '';
  // Counts significant digits, not decimals. So a tiny rate such as 0.0000123456 keeps its digits
  // instead of being rounded to zero.
  const price = useQuoted(({ executionPrice }) => executionPrice.toSignificant(16));
  return (
    <DetailsRow label={label.rate}>
      <PrettyAmount
        variant="body-s"
        prefix={`1 ${toSymbol(sold)} =`}
        prefixGap
        suffix={toSymbol(bought)}
      >
        {price}
      </PrettyAmount>
    </DetailsRow>
  );
}

/**
 * Serves both the expanded details and the card for a lost provider. In the second case there is
 * no quote, so provider and isBestTrade are undefined: the marker is left out, and the button asks
 * for a choice instead of naming a provider.
 */
function DexQuoteProviderDetails() {
  const navigation = useCompositedMainNavigation();
  const provider = useQuoted(quote => quote.provider);
  const isBestTrade = useQuoted(quote => quote.isBestTrade);
  const hasRoom = useWindowDimensions().width >= ROOM_FOR_MARKER;
  return (
    <DetailsRow label={label.provider}>
      {isBestTrade && hasRoom && <BestQuoteMarker animateOnMount />}
      <Button
        variant="subtle"
        size="xsmall"
        autoAlignIcon
        suffixIcon={<PriceDown size={12} color="icon-subdued" />}
        onPress={() => navigation.navigate('DexQuoteProvider')}
      >
        {provider ? <QuoteProvider provider={provider} /> : label.chooseProvider}
      </Button>
    </DetailsRow>
  );
}
