/*
 * Lists the coins and tokens that can be sent, with a search, and starts the send with the tapped
 * one. The loaded tokens are narrowed to `held`, and the search narrows those to `shown`. Whether
 * the account has anything to send is decided by `held`, so a search without a match leads to
 * `NoResult` and not to `NothingToSend`. A tap goes to the function from `useChooseToken`, which
 * stores the asset before it opens the next step.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import {
  TrackingActionType,
  TrackingCategory,
  trackClick,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { FailedTokens } from 'app/holdings/ui/FailedTokens';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { useFungibleTokenList } from 'app/holdings/ui/useTokens';
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { memo, useMemo, useState } from 'react';
import { FlatList } from 'react-native';
import { listSendable } from '../rules/listSendable';

const label = appLabels.selectToken;
const SEARCH_DELAY_MS = 300;
/**
 * "0x" and 40 hex digits. A text of 42 characters is still tracked, and one of 43 is left out.
 */
const ADDRESS_LENGTH = 42;

/**
 * One shared array, so that `tokens` stays the same value while nothing is loaded. A `[]` written
 * as the default would be new in each render and make both lists be computed again.
 */
const NO_TOKENS: FungibleToken[] = [];

/** The first step of a send: which of the account's coins and tokens. */
export function SelectToken() {
  const { tokens = NO_TOKENS, isLoading, error } = useFungibleTokenList();
  const [keyword, setKeyword] = useState('');
  const sought = useDebounce(keyword, { wait: SEARCH_DELAY_MS });
  const held = useMemo(() => listSendable(tokens, ''), [tokens]);
  const shown = useMemo(() => listSendable(held, sought), [held, sought]);
  // `useChooseToken` returns a new function in each render, and the memoized rows would all render
  // again if they were given it directly.
  const choose = useLatestHandler(useChooseToken());

  // Updates the field at once, while the list waits for the pause. The event isn't delayed: it is
  // sent for every change, also when the field is cleared.
  const search = (text: string) => {
    setKeyword(text);
    trackingManager.sendEvent(
      TrackingActionType.KeyPress,
      TrackingCategory.Send,
      'Search Select Token',
      // A text that is longer than an address may be a recovery phrase or a private key, pasted here by mistake.
      { action_properties: { keyword: text.length > ADDRESS_LENGTH ? '' : text } },
    );
  };

  // While tokens are loading, an empty `held` proves nothing, so the list below appears with its
  // placeholders. The check for unread balances looks at `tokens`, because `held` is empty here.
  if (held.length === 0 && !isLoading) {
    // A balance that couldn't be read may not be zero. So this shows the failure, and not that there is nothing to
    // send.
    return error || tokens.some(({ rawBalance }) => rawBalance === undefined) ? (
      <ScreenBox edges={['bottom']} justifyContent="center">
        <FailedTokens />
      </ScreenBox>
    ) : (
      <NothingToSend />
    );
  }
  return (
    <ScreenBox edges={[]} px="0">
      <FlatList
        data={shown}
        keyExtractor={({ sigId }) => sigId}
        renderItem={({ item }) => <SelectTokenItem data={item} onPress={choose} />}
        ListHeaderComponent={
          <>
            <Text variant="h5" role="heading" textAlign="center" mt="16">
              {label.title}
            </Text>
            <Text variant="body-s" color="text-subdued" textAlign="center" mt="4" mb="12">
              {label.description}
            </Text>
            <DefaultTextInput
              isSearch
              placeHolder={appLabels.common.search}
              accessibilityLabel={appLabels.common.search}
              value={keyword}
              onChangeText={search}
              onClear={() => search('')}
            />
          </>
        }
        ListEmptyComponent={isLoading ? BONES : <NoResult />}
        contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 32 + SafeInset.bottom }}
        ItemSeparatorComponent={Gap}
        ListHeaderComponentStyle={{ paddingBottom: 16 }}
        initialNumToRender={ROWS_IN_SIGHT}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
      />
    </ScreenBox>
  );
}

/**
 * The same 16 as between the placeholder rows in `BONES`, so that rows don't shift when the tokens
 * arrive.
 */
const Gap = () => <View height={16} />;

const ROW_HEIGHT = 42;
/** On a tall phone. */
const ROWS_IN_SIGHT = 14;
/**
 * Eight rows of 42 with seven gaps of 16 make a height of 448. It has no props or state, so one
 * element is built for all renders.
 */
const BONES = (
  <View gap="16">
    {Array.from({ length: 8 }, (_, index) => (
      <View key={index} height={ROW_HEIGHT} justifyContent="center">
        <TokenWatchlistItemBone />
      </View>
    ))}
  </View>
);

const NoResult = () => (
  <View alignItems="center" mt="32" gap="8">
    <Text variant="h4" aria-hidden>
      🥲
    </Text>
    <Text variant="body-s" color="text-subdued">
      {label.noResult}
    </Text>
  </View>
);

/**
 * Returns the handler for a tapped token. The route may already carry a recipient's address, and
 * then the step for choosing one is skipped.
 */
function useChooseToken() {
  const { params } = useRoute<RouteProp<MainParams, 'SelectToken'>>();
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  return async (token: FungibleToken) => {
    // On a phone, a second tap can land here while the next step slides in. It would replace the asset of that step.
    if (!navigation.isFocused()) return;
    // These IDs may contain the URL of a custom network, with an API key in it.
    const { sigId: _sigId, chainConfigId: _chainConfigId, ...item } = token;
    trackClick(TrackingCategory.Send, 'Select Token', {
      type: 'erc20',
      item: { ...item, exchange: { ...item.exchange } },
    });
    // Not awaited: the balances are refreshed in the background, and the next step needn't wait
    // for them.
    void reload();
    // This must finish before navigating. `useSendStep` remembers the asset of its first render,
    // so an asset that is stored later would look like a replaced one and send the user back to
    // the home screen.
    const asset = await setTransmission({ action: 'send', pattern: 'fungible', data: token });
    // Without a stored asset the next step would have nothing to work on, so the user stays on
    // this list and sees a warning.
    if (!asset) return showGeneralError('warning');
    if (!params?.address) return navigation.navigate('SelectRecipient');
    dispatch(setRecipient(params.address));
    // The asset is fungible here, so an amount is needed. `useProceed` skips that step just for an
    // ERC-721 token.
    navigation.navigate('EnterAmount');
  };
}

interface SelectTokenItemProps {
  data: FungibleToken;
  onPress: (token: FungibleToken) => void;
}

/**
 * Memoized, so that a key press in the search field doesn't draw the rows again while their token
 * and handler stay the same.
 */
const SelectTokenItem = memo(function SelectTokenItem({ data, onPress }: SelectTokenItemProps) {
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      gap="12"
      onPress={() => onPress(data)}
    >
      <TokenBadge source={data.logoUrl} chainId={data.chainId} size={36} />
      <View flex={1}>
        <Text variant="body-s" color="text-subdued" numberOfLines={1}>
          {data.name}
        </Text>
        <Text variant="body-m-strong" numberOfLines={1}>
          {data.symbol}
        </Text>
      </View>
      <PrettyAmount variant="body-m-strong" textAlign="right">
        {data.balance}
      </PrettyAmount>
    </StyledTouchableOpacity>
  );
});

/**
 * Appears once loading has ended without an error, with every balance known and nothing to send.
 * The button leads to the deposit screen.
 */
function NothingToSend() {
  const navigation = useCompositedMainNavigation();
  const { title, description } = label.emptyBalance;
  return (
    <ScreenBox edges={['bottom']} alignItems="center" justifyContent="center" gap="8">
      <Text variant="h3" aria-hidden>
        💰
      </Text>
      <Text variant="body-m-strong" role="heading" textAlign="center">
        {title}
      </Text>
      <Text variant="body-s" color="text-subdued" textAlign="center">
        {description}
      </Text>
      <Button variant="subtle" size="small" mt="16" onPress={() => navigation.navigate('Deposit')}>
        {label.receive}
      </Button>
    </ScreenBox>
  );
}
