/*
 * Puts the form and the quote's details into one scrolling page. Pulling it down reloads the
 * balance and the quotes, and its scroll position is handed on to the caller through
 * contentOffset.
 */
import { useAppDispatch } from 'app/core/store/hooks';
import { useSorrel, View } from 'app/design-system';
import { useAvoidAdaptiveHeader } from 'app/design-system/header/AdaptiveHeader';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { RefreshControl } from 'app/platform/refreshControl';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { reloadDexBalance } from '../../state/balances';
import { reloadDexQuotes } from '../../state/quotes';
import { DexQuoteDetails } from '../details/DexQuoteDetails';
import { DexForm } from './DexForm';

/**
 * Adds up to 121 at the bottom, so the last row can be scrolled clear of the action.
 */
const SPACE_FOR_ACTION = 65 + 56;

/** The form, and the details of its quote. */
export function DexContent({ contentOffset }: { contentOffset: ScrollOffset }) {
  const dispatch = useAppDispatch();
  const [, { paddingTop }] = useAvoidAdaptiveHeader(10);
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    // Both reloads start at once, and the indicator stays until the slower one is done.
    await Promise.all([dispatch(reloadDexBalance()), dispatch(reloadDexQuotes())]);
    setRefreshing(false);
  };
  return (
    <ScrollView
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        // Assigns to the caller's object instead of setting state, so scrolling doesn't render the
        // form and the details again.
        contentOffset.value = nativeEvent.contentOffset.y;
      }}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={refresh}
          progressViewOffset={paddingTop}
          tintColor={useSorrel().colors['icon-default']}
        />
      }
      style={clearOfBars({ paddingTop, paddingBottom: SPACE_FOR_ACTION })}
      contentContainerStyle={{ paddingTop, paddingHorizontal: 20, paddingBottom: SPACE_FOR_ACTION }}
    >
      <View gap="16">
        <DexForm />
        <DexQuoteDetails />
      </View>
    </ScrollView>
  );
}
