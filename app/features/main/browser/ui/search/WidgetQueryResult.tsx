/*
 * Turns typed text into a list of sites, with a web search as the way out. The text is debounced
 * first, and its length then decides between the account's own lists and a query to the discovery
 * service. The memoised lists get the debounced text, while the web search button reads the
 * current text through `getText` when it is pressed. A chosen item goes back to the caller, which
 * decides how to open it.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import {
  useWidgetSearchQuery,
  type WidgetQueryItem,
  type WidgetQuerySection,
} from 'app/core/api/discoveryApi';
import { ScrollView, Text, View } from 'app/design-system';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { SCREEN_HEIGHT } from 'app/design-system/screen/screenSizes';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { useLongWait } from 'app/design-system/time/waiting';
import { memo } from 'react';
import { ActivityIndicator, type ScrollViewProps, SectionList, StyleSheet } from 'react-native';
import { extractHostName, toSuggestionQuery } from '../../rules/uris';
import { HomeBookmarks } from '../home/HomeBookmarks';
import { HomeRecents } from '../home/HomeRecents';
import { SITE_SECTIONS } from '../sites/siteSections';
import { WebSignificantItem } from '../sites/WebSignificantItem';
import { GoogleQueryButton } from './GoogleQueryButton';

const texts = appLabels.browserSearch;

/**
 * Milliseconds without typing before the text counts. Clearing the field also waits this long
 * before the bookmarks return.
 */
const REST_MS = 700;
/**
 * Counted on the debounced text, spaces included: "a" still shows the bookmarks, "ab" shows the
 * query's list.
 */
const SHORTEST_QUERY = 2;

type ListProps = Pick<ScrollViewProps, 'contentContainerStyle' | 'keyboardDismissMode'>;

interface WidgetQueryResultProps extends ListProps {
  /** The text that is being typed. */
  q?: string;
  onPressItem: (item: WidgetQueryItem) => void;
  /** Called when the web is searched instead. */
  onSearch?: () => void;
}

/**
 * Shows what the discovery service finds for a text. Before two letters are typed, it shows the account's bookmarks and
 * recent sites.
 */
export function WidgetQueryResult({
  q = '',
  onPressItem,
  onSearch,
  ...props
}: WidgetQueryResultProps) {
  const query = useDebounce(q, { wait: REST_MS });
  // These two keep their identity between renders but call the latest closure, so a new letter
  // doesn't break the memoisation below. `onSearch` and the list props are passed on as they are,
  // so the caller has to keep them stable for the same effect.
  const pressItem = useMemoizedFn(onPressItem);
  const getText = useMemoizedFn(() => q);
  return query.length < SHORTEST_QUERY ? (
    <NoQuery {...props} />
  ) : (
    <QuerySection
      q={query}
      getText={getText}
      onPressItem={pressItem}
      onSearch={onSearch}
      {...props}
    />
  );
}

// These are memoised: they re-render when the debounced query changes, not with each letter.

const NoQuery = memo(function NoQuery({
  contentContainerStyle,
  keyboardDismissMode = 'on-drag',
}: ListProps) {
  // The caller's style comes last and can override the gap. Taps persist so that the first one
  // reaches a row instead of just closing the keyboard.
  return (
    <ScrollView
      keyboardShouldPersistTaps="always"
      keyboardDismissMode={keyboardDismissMode}
      contentContainerStyle={[{ gap: 16 }, contentContainerStyle]}
    >
      <HomeBookmarks />
      <HomeRecents />
    </ScrollView>
  );
});

interface QuerySectionProps
  extends ListProps,
    Pick<WidgetQueryResultProps, 'onPressItem' | 'onSearch'> {
  /**
   * The debounced text. It can lag behind what `getText` returns.
   */
  q: string;
  getText: () => string;
}

const QuerySection = memo(function QuerySection({
  q,
  getText,
  onPressItem,
  onSearch,
  contentContainerStyle,
  keyboardDismissMode = 'interactive',
}: QuerySectionProps) {
  // `undefined` means that there is nothing to ask the service. The query is then skipped, nothing
  // is being fetched, and the list shows "nothing found" above the web search button.
  const query = toSuggestionQuery(q);
  // `currentData` is empty while a new text loads for the first time, whereas `data` would keep
  // showing the sites of the previous text. A text that was searched before shows its cached sites
  // at once and is fetched again behind them. If a first request fails, the list stays empty and
  // ends at "nothing found".
  const { currentData: sections = [], isFetching } = useWidgetSearchQuery(
    query === undefined ? skipToken : { q: query },
    { refetchOnMountOrArgChange: true },
  );
  return (
    <SectionList<WidgetQueryItem, WidgetQuerySection>
      {...SITE_SECTIONS}
      sections={sections}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode={keyboardDismissMode}
      contentContainerStyle={[styles.found, contentContainerStyle]}
      renderItem={({ item }) => (
        <WebSignificantItem
          py="8"
          icon={item.logoUrl}
          title={item.name}
          subTitle={extractHostName(item.launchUrl)}
          verifyLevel={item.verifiedLevel}
          onPress={() => onPressItem(item)}
        />
      )}
      ListEmptyComponent={isFetching ? <Searching /> : <NothingFound />}
      ListFooterComponent={
        <View alignItems="center" gap="8" mt="16">
          {sections.length > 0 && (
            <Text variant="body-s" color="text-subdued">
              {texts.somethingElse}
            </Text>
          )}
          <GoogleQueryButton getText={getText} onSearch={onSearch} />
        </View>
      }
    />
  );
});

/**
 * The caller's style is applied after this one. A `paddingBottom` from there replaces this value,
 * while the horizontal padding stays unless it is overridden too. With a screen height of 800, the
 * space here is 320.
 */
const styles = StyleSheet.create({
  // Space to scroll the last lines above the keyboard.
  found: { paddingHorizontal: 20, paddingBottom: SCREEN_HEIGHT / 2.5 },
});

/**
 * Mounted only while a fetch has no sites to show. The box is as high as the one of
 * `NothingFound`, so the footer doesn't jump when the spinner appears or the search ends empty.
 */
const Searching = () => (
  <View height={64} alignItems="center" justifyContent="center">
    {useLongWait() && <ActivityIndicator accessibilityLabel={texts.searching} />}
  </View>
);

const NothingFound = () => (
  <View height={64} alignItems="center" justifyContent="center">
    <Text color="text-subdued">{texts.nothingFound}</Text>
  </View>
);
