/*
 * Draws the row of one collection on the managing screen. It reads name, chain, logo and hidden
 * state by the id it is given, while the parent decides on height and editing mode. The switch
 * changes the store directly, but the remove button only reports to the parent, which handles the
 * removal.
 */
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Toggle } from 'app/design-system/choice/Toggle';
import appLabels from 'app/design-system/labels/appLabels';
import { togglePortfolioCollection } from 'app/holdings/hiddenAssets';
import { NftBadge } from 'app/holdings/ui/NftBadge';
import { useCollection } from 'app/holdings/ui/useCollections';
import { useIgnoreCollectionIds } from 'app/holdings/ui/usePortfolioState';
import { memo } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { RemoveButton } from './listParts';

const { unknown } = appLabels.holdings;
/**
 * Hooks must run on every render, so the chain lookup needs an id even while the collection has
 * none.
 */
const NO_CHAIN = -1;

interface CollectionItemProps {
  sigId: string;
  /**
   * Must be the height that the list uses in `getItemLayout`, or its scroll offsets no longer fit
   * the rows.
   */
  height: number;
  isEditing: boolean;
  /**
   * `isCustom` is passed along because the parent knows only the ids.
   */
  onRemove: (sigId: string, isCustom: boolean) => void;
}

/**
 * The row of a collection, with a switch that shows or hides it. While the list is edited, it has a button to remove
 * the collection instead.
 */
export const CollectionItem = memo(function CollectionItem({
  sigId,
  height,
  isEditing,
  onRemove,
}: CollectionItemProps) {
  const dispatch = useAppDispatch();
  // The store keeps the hidden ids, so a collection that was never touched is shown.
  const isHidden = useIgnoreCollectionIds().includes(sigId);
  // The defaults replace undefined only: an empty name would stay empty. `?? {}` covers an id
  // without a collection.
  const {
    name = unknown.collection,
    chainId,
    logoUrl = '',
    isCustom = false,
  } = useCollection(sigId) ?? {};
  const isKnownChain = useChainConfigByChainId(chainId ?? NO_CHAIN) !== undefined;
  return (
    <ReanimatedView entering={FadeIn} flexDirection="row" alignItems="center" height={height}>
      <NftBadge source={logoUrl} chainId={chainId} />
      <View flex={1} px="12">
        <Text variant="body-m-strong" numberOfLines={1}>
          {name}
        </Text>
        <Text variant="body-s" color="text-subdued">
          {isKnownChain ? chainId : unknown.chain}
        </Text>
      </View>
      {isEditing ? (
        <RemoveButton name={name} canRemove={isCustom} onPress={() => onRemove(sigId, isCustom)} />
      ) : (
        <Toggle
          aria-label={name}
          alignSelf="center"
          active={!isHidden}
          onChange={() => void dispatch(togglePortfolioCollection(sigId))}
        />
      )}
    </ReanimatedView>
  );
});
