/*
 * Shows the available quotes as cards, with a ring in the header that times their reloading. The
 * ring calls back after its rounds, and a reload is dispatched unless quotes are already being
 * fetched. Choosing a card closes the screen and then stores the choice for the form.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ScreenBox, Text } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { nextFrame } from 'app/design-system/time/waiting';
import type { DexQuote } from 'kits/swap';
import { FlatList } from 'react-native';
import { reloadDexQuotes } from '../../state/quotes';
import { QUOTE_POLLING_INTERVAL } from '../../state/quotesApi';
import { ModalHeader } from '../ModalHeader';
import { useSetCurrentQuote } from '../useDexForm';
import { useAreQuotesBusy, useDexQuotes, useQuoted } from '../useQuotes';
import { CountdownCircle } from './CountdownCircle';
import { DexQuoteCard } from './DexQuoteCard';

const label = appLabels.dexProviders;

/** The screen that lists all quotes and lets the user choose one. */
export function DexQuoteProvider() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const setCurrentQuote = useSetCurrentQuote();
  // While this is true, the end of a round passes without a reload, so requests don't pile up. The
  // ring skips its first round, so the first reload comes after two polling intervals.
  const isBusy = useAreQuotesBusy();
  const quotes = useDexQuotes();
  const selected = useQuoted(({ quoteId }) => quoteId);
  // Going back comes first, and the store changes a frame later, so the work that follows the new
  // choice doesn't hold up the closing. Only the quote's `pairId` is stored, not its amounts.
  const choose = useLatestHandler(async (quote: DexQuote) => {
    navigation.goBack();
    await nextFrame();
    setCurrentQuote(quote);
  });
  return (
    <ScreenBox px="0" edges={['top']}>
      <ModalHeader title={label.title}>
        <CountdownCircle
          size={18}
          duration={QUOTE_POLLING_INTERVAL}
          onAnimationEnd={() => isBusy || dispatch(reloadDexQuotes())}
        />
      </ModalHeader>
      <Text variant="body-s" color="text-subdued" mx="20" mb="16">
        {label.explanation}
      </Text>
      <FlatList
        data={quotes}
        // A quote keeps its card when its amount changes.
        keyExtractor={({ pairId }) => pairId}
        renderItem={({ item }) => (
          <DexQuoteCard data={item} isSelected={item.quoteId === selected} onPress={choose} />
        )}
        contentContainerStyle={{ gap: 12, paddingHorizontal: 20, paddingBottom: 65 }}
      />
    </ScreenBox>
  );
}
