/*
 * Shows token ids as rows and covers the states around them: first loading, an empty result and
 * the loading of a further page. It fetches nothing itself but asks its parent for more when the
 * end comes near. Both token lists use it.
 */
import { View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import { CircleIndicator, LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { FlatList } from 'react-native';
import type { Field } from '../../state/dexSlice';
import { DexTokenRow } from './DexTokenRow';

const label = appLabels.dexTokens;

interface DexTokenFlatListProps {
  /** Asset ids, made by `Sig.craft`. */
  data: string[];
  /** The search text for which the server has listed them. */
  query?: string;
  targetedField: Field;
  isLoading: boolean;
  isLoadingMore?: boolean;
  onEndReached: () => void;
}

/**
 * Only lists that come from a server search pass `query`; it goes on to the rows unchanged.
 */
export function DexTokenFlatList({
  data,
  query,
  targetedField,
  isLoading,
  isLoadingMore = false,
  onEndReached,
}: DexTokenFlatListProps) {
  // The indicator replaces the whole list, so the message for an empty result cannot show during
  // the first load.
  if (isLoading) {
    return (
      <View alignItems="center" mt="32">
        <LateIndicator />
      </View>
    );
  }
  // More is requested once the end is within half a visible length. `handled` lets a tap choose a
  // row while the keyboard is open.
  return (
    <FlatList
      data={data}
      keyExtractor={id => id}
      renderItem={({ item }) => (
        <DexTokenRow proxyId={item} query={query} targetedField={targetedField} />
      )}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      contentContainerStyle={{ paddingTop: 12, paddingBottom: 65 }}
      ListEmptyComponent={
        <ListEmpty isAssets errorEmoji="🥲" title={label.nothing} subtitle={label.tryOther} />
      }
      ListFooterComponent={
        isLoadingMore ? (
          <View alignItems="center" my="12">
            <CircleIndicator />
          </View>
        ) : undefined
      }
    />
  );
}
