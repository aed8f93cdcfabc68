/*
 * Draws one token of the home tab as a pressable row, with symbol and balance on the upper line
 * and price, daily change and value in currency on the lower. The row receives nothing but an id
 * and reads the token itself, so its parent can pass plain strings and `memo` can skip the row
 * while its id stays the same. The id is also all that the details screen gets when the row is
 * pressed.
 */
import { AssetPercentChange } from 'app/amounts/AssetPercentChange';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Text, View } from 'app/design-system';
import { ListRowLayout } from 'app/design-system/layout/ListRowLayout';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { useFungibleToken } from 'app/holdings/ui/useTokens';
import { memo } from 'react';

/** Re-renders only when its own token changes. */
export const TokenWatchListItem = memo(function TokenWatchListItem({ sigId }: { sigId: string }) {
  const navigation = useCompositedMainNavigation();
  // Can be undefined, so the reads below go through `?.` and the row keeps its shape without a
  // token: the badge gets an empty source, the symbol becomes `FallbackString`, and the amounts
  // get undefined as their content.
  const token = useFungibleToken(sigId);
  // The test below is for a number, not for a truthy value, so a change of 0 is still drawn, with
  // `stonk` false. Without a number, the price stands alone.
  const change = token?.exchange.changePercentage24h;
  // On the upper line the balance may take up to 80% of the width and the symbol keeps at least
  // 20%, so a very long balance can't squeeze the symbol out.
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      onPress={() => navigation.navigate('TokenDetails', { sigId })}
    >
      <TokenBadge source={token?.logoUrl ?? ''} chainId={token?.chainId} size={32} />
      <View flex={1} ml="12">
        <ListRowLayout.Container>
          <ListRowLayout.Left minWidth="20%" mr="8">
            <Text variant="body-m-strong" numberOfLines={1}>
              {token?.symbol ?? FallbackString}
            </Text>
          </ListRowLayout.Left>
          <ListRowLayout.Right maxWidth="80%" pl="12">
            <PrettyAmount asterisk variant="body-m-strong" textAlign="right">
              {token?.balance}
            </PrettyAmount>
          </ListRowLayout.Right>
        </ListRowLayout.Container>
        <ListRowLayout.Container>
          <ListRowLayout.Left mr="8">
            {/* A truncated percentage would look like another one. If it doesn't fit, it wraps to a second line,
                which is hidden. */}
            <View
              flexDirection="row"
              flexWrap="wrap"
              alignItems="center"
              height="100%"
              overflow="hidden"
            >
              <PrettyPrice
                variant="body-s"
                color="text-subdued"
                acceptContinuousZerosAfterDot={4}
                // A truncated price would look like another one, and being a hundredth of a point too narrow is enough
                // to truncate it.
                flexShrink={0}
                maxWidth="100%"
              >
                {token?.exchange.price}
              </PrettyPrice>
              {typeof change === 'number' && (
                <AssetPercentChange
                  value={change}
                  stonk={change > 0}
                  indicatorSize={14}
                  minimumFractionDigits={2}
                  labelProps={{ variant: 'body-s' }}
                  ml="4"
                />
              )}
            </View>
          </ListRowLayout.Left>
          <ListRowLayout.Right>
            <PrettyAmount
              asterisk
              withCurrency
              variant="body-s"
              color="text-subdued"
              textAlign="right"
            >
              {token?.exchange.balance}
            </PrettyAmount>
          </ListRowLayout.Right>
        </ListRowLayout.Container>
      </View>
    </StyledTouchableOpacity>
  );
});
