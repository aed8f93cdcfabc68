import { View } from 'app/design-system';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';

/** Stands where a list is being loaded. */
export const TokenListBone = () => (
  <View px="16" pt="20" gap="20">
    <TokenWatchlistItemBone />
    <TokenWatchlistItemBone />
    <TokenWatchlistItemBone />
  </View>
);
