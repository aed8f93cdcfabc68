/*
 * Shows networks as a horizontal row of chips and reports the one that is tapped. The selection
 * belongs to the parent and comes back as a prop, matched by config id. After mounting, the list
 * scrolls once to the chip selected at that time if it lies too far along.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { Text } from 'app/design-system';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { memo, useEffect, useRef } from 'react';
import { FlatList } from 'react-native';

/** The list assumes this width for every chip. That is exact enough to scroll to one. */
const CHIP_WIDTH = 100;
const SCROLL_AFTER_MS = 300;
/**
 * Chips at index 0 to 2 are taken to be visible already, so only an index of 3 or more causes
 * scrolling.
 */
const IN_VIEW_AT_START = 2;

interface DexChainChipListProps {
  data: ChainConfig[];
  selectedChainConfig?: ChainConfig;
  onChangeChainConfig: (config: ChainConfig) => void;
}

export function DexChainChipList({
  data,
  selectedChainConfig,
  onChangeChainConfig,
}: DexChainChipListProps) {
  const selectedId = selectedChainConfig && getChainConfigId(selectedChainConfig);
  const list = useRef<FlatList<ChainConfig>>(null);
  // The ref keeps the index from the first render and ignores later ones. Without a match it is
  // -1, which also ends the effect below early.
  const first = useRef(data.findIndex(config => getChainConfigId(config) === selectedId));
  // The empty dependency list limits this to one scroll. A later tap must not move the row under
  // the user's finger.
  useEffect(() => {
    if (first.current <= IN_VIEW_AT_START) return;
    // The list may be gone by the time the wait is over, hence the optional call.
    void WaitForNextFrame(SCROLL_AFTER_MS).then(() =>
      list.current?.scrollToIndex({ index: first.current, animated: true }),
    );
  }, []);
  // `getItemLayout` lets the list scroll to a chip that has not been rendered yet. Index 5 is
  // placed at 500, leaving out gaps and padding. The keys are RPC URLs, so no two entries may
  // share one.
  return (
    <FlatList
      ref={list}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      data={data}
      keyExtractor={({ rpcUrl }) => rpcUrl}
      renderItem={({ item }) => (
        <DexChainChip
          item={item}
          active={getChainConfigId(item) === selectedId}
          onChangeChainConfig={onChangeChainConfig}
        />
      )}
      getItemLayout={(_data, index) => ({
        index,
        length: CHIP_WIDTH,
        offset: CHIP_WIDTH * index,
      })}
      style={{ flexGrow: 0, flexShrink: 0 }}
      contentContainerStyle={{ paddingHorizontal: 20, paddingVertical: 8, gap: 12 }}
    />
  );
}

interface DexChainChipProps {
  item: ChainConfig;
  active: boolean;
  onChangeChainConfig: (config: ChainConfig) => void;
}

/**
 * With unchanged items and the same handler, a tap renders only the chip that loses the selection
 * and the one that gains it.
 */
const DexChainChip = memo(function DexChainChip({
  item,
  active,
  onChangeChainConfig,
}: DexChainChipProps) {
  return (
    <StyledTouchableOpacity
      px="12"
      py="8"
      borderRadius="circle"
      backgroundColor={active ? 'surface-primary-default' : undefined}
      aria-selected={active}
      onPress={() => onChangeChainConfig(item)}
    >
      <Text
        variant="body-m"
        fontVariant={['tabular-nums']}
        color={active ? 'text-on-primary' : 'text-on-subdued'}
      >
        {item.displayName.replace('Mainnet', '').trim()}
      </Text>
    </StyledTouchableOpacity>
  );
});
