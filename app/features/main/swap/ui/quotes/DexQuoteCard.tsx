/*
 * Renders one quote as a pressable card with the bought token, the exact amount received and the
 * provider. Selection is decided by the parent: the card only draws it, with gradients and a
 * different ground, and hands its quote back when pressed. The best trade also gets a marker.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { Text, View } from 'app/design-system';
import { ReanimatedView, StyledPressable } from 'app/design-system/base/View';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import type { DexQuote } from 'kits/swap';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { BestQuoteMarker, DexGradients } from '../details/BestQuoteMarker';
import { QuoteProvider } from '../details/QuoteProvider';

/**
 * The gradients run straight down, from the top edge at y 0 to the bottom edge at y 1.
 */
const FROM_ABOVE = { start: { x: 0, y: 0 }, end: { x: 0, y: 1 } };
const SWEEP_AFTER_MS = 500;

interface DexQuoteCardProps {
  data: DexQuote;
  isSelected: boolean;
  onPress: (quote: DexQuote) => void;
}

/**
 * The card renders again only when a prop changes, so the parent should pass an `onPress` that
 * stays the same. Since the card supplies its own quote, one function can serve the whole list.
 */
export const DexQuoteCard = memo(function DexQuoteCard({
  data,
  isSelected,
  onPress,
}: DexQuoteCardProps) {
  const { amounts, tokenOut, provider, isBestTrade } = data;
  const { symbol = '', chainId } = tokenOut.currency;
  // The order of the children is the order of painting. The selected ground comes before the two
  // rows, so that it covers the inner surface but not the text.
  return (
    <StyledPressable
      role="button"
      aria-selected={isSelected}
      borderRadius="16"
      overflow="hidden"
      style={styles.card}
      onPress={() => onPress(data)}
    >
      {isSelected && <DexGradients {...FROM_ABOVE} style={styles.frame} />}
      <View
        p="16"
        gap="12"
        overflow="hidden"
        backgroundColor="surface-secondary-default"
        style={styles.inner}
      >
        {isSelected && (
          <ReanimatedView
            entering={FadeIn}
            backgroundColor="background-default"
            style={StyleSheet.absoluteFill}
          >
            <DexGradients {...FROM_ABOVE} style={styles.ground} />
          </ReanimatedView>
        )}
        <View flexDirection="row" alignItems="center" gap="4">
          <TokenBadge source={tokenOut.logoUri} chainId={chainId} size={24} />
          <Text variant="body-m-strong" flex={1} numberOfLines={1}>
            {symbol.toUpperCase()}
          </Text>
          {isBestTrade && <BestQuoteMarker size="large" animateOnMount={SWEEP_AFTER_MS} />}
        </View>
        <View minHeight={32} flexDirection="row" alignItems="center" gap="12">
          <View flex={1}>
            <PrettyAmount
              variant="h4"
              autoAdjust
              abbreviate={Number.POSITIVE_INFINITY}
              maximumFractionDigits={8}
            >
              {amounts.tokenOut.toExact()}
            </PrettyAmount>
          </View>
          <QuoteProvider provider={provider} />
        </View>
      </View>
    </StyledPressable>
  );
});

/**
 * The padding of 1 leaves a thin rim around the inner view. The inner radius is 15, which is the
 * card's 16 less that rim, so the two curves run parallel at the corners.
 */
const styles = StyleSheet.create({
  frame: { opacity: 0.6 },
  card: { padding: 1 },
  inner: { borderRadius: 15 },
  ground: { opacity: 0.2 },
});
