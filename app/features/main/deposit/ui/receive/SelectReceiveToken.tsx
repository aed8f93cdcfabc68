/*
 * Offers the tokens of the chain in the receive slice, narrows them by a typed search, and makes
 * the pressed row the asset of a payment request. The typed text is trimmed and delayed before
 * `useTokens` picks one of three server queries for it. A press goes to `useChooseToken`, which
 * clears what an earlier request left in the slice, stores the new asset and then opens the amount
 * screen. The chain ID must be in the slice beforehand: without it the queries are skipped and the
 * list stays empty.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { useIsKnownChain } from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useDebounce } from 'app/design-system/time/useDebounce';
import {
  type ProxyTokenInfo,
  useGetTokenListQuery,
  useSearchTokenByAddressQuery,
  useSearchTokenByPatternQuery,
} from 'app/holdings/tokensApi';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { setAmount, setExpiry, setReceiveTransmission } from 'app/transactions/receiveSlice';
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { isAddress } from 'kits/chains';
import { trimMarks } from 'kits/trimMarks';
import { useState } from 'react';
import { FlatList } from 'react-native';
import { ChoiceRow, ITEM_HEIGHT } from './ChoiceRow';

const label = appLabels.receiveToken;
const SEARCH_DELAY_MS = 300;

/** The second step of a payment request: the coin or token. */
export function SelectReceiveToken() {
  // Kept as typed, so that the field never changes under the user's fingers. The queries get the
  // trimmed and delayed copy below.
  const [text, setText] = useState('');
  // While the user types, the list still shows the result for the previous text. A word typed
  // quickly costs one request instead of one per letter.
  const sought = useDebounce(trimMarks(text), { wait: SEARCH_DELAY_MS });
  const { tokens, isLoading, isError, refetch } = useTokens(sought);
  const choose = useChooseToken();
  // `getItemLayout` places row 10 at 10 × `ITEM_HEIGHT` without measuring it, so `ChoiceRow` must
  // really have that height, or the list would scroll to wrong positions. "handled" lets the first
  // tap on a row choose it while the keyboard is open, instead of just closing the keyboard.
  return (
    <ScreenBox edges={[]}>
      <DefaultTextInput
        isSearch
        placeHolder={label.search}
        accessibilityLabel={label.search}
        value={text}
        onChangeText={setText}
        onClear={() => setText('')}
      />
      {isLoading ? (
        <View flex={1} alignItems="center" mt="48">
          <LateIndicator />
        </View>
      ) : (
        <FlatList
          data={tokens}
          keyExtractor={({ contractAddress, symbol }) => `${contractAddress} ${symbol}`}
          renderItem={({ item }) => (
            <ChoiceRow
              title={item.symbol}
              detail={item.isNative ? undefined : formatAddress(item.contractAddress)}
              onPress={() => choose(item)}
            >
              <TokenBadge source={item.logoUrl} size={32} />
            </ChoiceRow>
          )}
          getItemLayout={(_data, index) => ({
            index,
            length: ITEM_HEIGHT,
            offset: ITEM_HEIGHT * index,
          })}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          ListEmptyComponent={
            isError ? (
              <AssetsRetry
                isError
                refreshControl={
                  <Button variant="subtle" size="small" mt="24" onPress={refetch}>
                    {appLabels.common.refresh}
                  </Button>
                }
              />
            ) : (
              <Text color="text-subdued" textAlign="center" mt="48">
                {appLabels.common.noTokensFound}
              </Text>
            )
          }
          contentContainerStyle={{ paddingBottom: SafeInset.bottom + 12 }}
        />
      )}
    </ScreenBox>
  );
}

/** The chain's tokens, or those that match a search text or an address. */
function useTokens(sought: string) {
  // May be undefined. The hook below can't be called conditionally, so it gets 0 in that case.
  const chosenId = useAppSelector(state => state.receive.chainId);
  // The server must not get the ID of a chain that only the user has added.
  const chainId = useIsKnownChain(chosenId ?? 0) ? chosenId : undefined;
  const isAddressSought = isAddress(sought);
  // Stays subscribed during a search, so that clearing the text brings the full list back without
  // another load.
  const all = useGetTokenListQuery(chainId ? { chainId } : skipToken);
  // This query and the next exclude each other: a complete address is looked up as such, and other
  // text counts as a pattern.
  const byAddress = useSearchTokenByAddressQuery(
    chainId && isAddressSought ? { chainId, address: sought } : skipToken,
  );
  const byPattern = useSearchTokenByPatternQuery(
    chainId && sought && !isAddressSought ? { chainId, pattern: sought } : skipToken,
  );
  // With '' this is the full list, with a complete address the lookup, and with "usd" the pattern
  // search.
  const asked = !sought ? all : isAddressSought ? byAddress : byPattern;
  // `flat` accepts a single token as well as a list: `[a]` stays `[a]`, and `[[a, b]]` becomes
  // `[a, b]`. The spinner needs missing data too, so a refetch in the background leaves the rows
  // in place.
  return {
    // `data` would still belong to the previous search.
    tokens: [asked.currentData ?? []].flat(),
    isLoading: asked.isFetching && asked.currentData === undefined,
    isError: asked.isError,
    // RTK Query throws if a skipped query is refetched. The button that calls this appears after
    // an error, which a skipped query can't have.
    refetch: () => void asked.refetch(),
  };
}

function useChooseToken() {
  const { flow } = useRoute<RouteProp<MainParams, 'SelectReceiveToken'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  return async (token: ProxyTokenInfo) => {
    // Cleared before the wait below, so that a failed choice can't leave the old token, or an
    // amount and expiry meant for it, in the request.
    dispatch(setReceiveTransmission(undefined));
    dispatch(setAmount(undefined));
    dispatch(setExpiry(undefined));
    // Without an asset the user stays on the list and sees a warning, because the next screen
    // would have nothing to ask an amount for.
    const asset = await setTransmission({ action: 'receive', pattern: 'token-info', data: token });
    if (asset) navigation.navigate('EnterReceiveAmount', { flow });
    else showGeneralError('warning');
  };
}
