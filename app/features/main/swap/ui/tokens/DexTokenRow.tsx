/*
 * Resolves an asset id to a token from the store and renders it as a row that can be chosen. A tap
 * writes the id to the targeted side of the form and closes the list. The row takes an id rather
 * than a token, so it follows the store by itself.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { memo } from 'react';
import { dexActions, type Field } from '../../state/dexSlice';
import { selectDexToken } from '../../state/selectDexToken';

interface DexTokenRowProps {
  proxyId: string;
  query?: string;
  targetedField: Field;
}

export const DexTokenRow = memo(function DexTokenRow({
  proxyId,
  query,
  targetedField,
}: DexTokenRowProps) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const token = useAppSelector(state => selectDexToken(state, proxyId, query));
  // An id that the selector can't resolve takes up no row.
  if (!token) return null;
  const { currency, logoUri, balance } = token;
  const choose = () => {
    // The selection holds only an id, so a token found by a search is remembered first. In this
    // order, its data is already stored when the form reads the new id.
    if (query) dispatch(dexActions.rememberToken(token));
    dispatch(dexActions.selectToken({ field: targetedField, tokenId: proxyId }));
    navigation.goBack();
  };
  // The balance is compared with `undefined`, so a balance of zero is still shown, and only a
  // missing one is left out.
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      px="20"
      py="8"
      gap="12"
      hitSlop={0}
      onPress={choose}
    >
      <TokenBadge source={logoUri} chainId={currency.chainId} />
      <View flex={1}>
        <Text variant="body-m-strong" numberOfLines={1}>
          {currency.symbol}
        </Text>
        <Text color="text-subdued" numberOfLines={1}>
          {currency.name}
        </Text>
      </View>
      {balance !== undefined && <PrettyAmount variant="body-m">{balance}</PrettyAmount>}
    </StyledTouchableOpacity>
  );
});
