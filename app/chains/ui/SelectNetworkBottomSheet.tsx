/*
 * Shows a sheet with a list of networks, marks the selected one and hands the tapped one to
 * `onSelect`. It changes no network itself: the caller decides what a choice means. The store
 * supplies the rows, and the mode decides which of two sorted lists is used. The header button
 * closes the sheet without a choice.
 */
import { BottomSheet, Text, useForwardBottomSheetModal, View } from 'app/design-system';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import appLabels from 'app/design-system/labels/appLabels';
import { RadioRow } from 'app/design-system/list/RadioRow';
import {
  getBottomsheetBottomPadding,
  HIDDEN_BY_LOW_SHEET,
} from 'app/design-system/screen/screenSizes';
import type { BottomSheetBaseModalProps } from 'app/design-system/sheet/BottomSheetBase';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { memo } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChainConfig } from '../ChainConfig';
import { getChainConfigId } from '../rules/chainConfigId';
import { ChainBadge } from './ChainBadge';
import {
  useActiveChainConfigs,
  useAllChainConfigs,
  useIsSingleChainModeEnabled,
} from './useChainConfigs';

type SelectNetworkBottomSheetProps = Omit<BottomSheetBaseModalProps, 'children'> & {
  /**
   * Marks the row with the same config ID. Without it, no row is marked.
   */
  selectedChainConfig?: ChainConfig;
  onSelect: (config: ChainConfig) => void;
  /**
   * Both "done" and "back" only close the sheet; they differ in place and look. "none" leaves the
   * title alone.
   */
  headerButton?: 'done' | 'back' | 'none';
  title?: string;
};

/**
 * Two heights for the sheet, the lower one first. A caller can override them, as `props` is spread
 * after `snapPoints`.
 */
const HEIGHTS = ['60%', '100%'];

/** Lets the user choose one of the active networks, or one of all networks in single-chain mode. */
export const SelectNetworkBottomSheet = memo(function SelectNetworkBottomSheet({
  ref,
  selectedChainConfig,
  onSelect,
  headerButton = 'done',
  title = appLabels.selectNetworkModal.title,
  ...props
}: SelectNetworkBottomSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { bottom } = useSafeAreaInsets();
  const all = useAllChainConfigs({ sorted: true });
  const active = useActiveChainConfigs({ sorted: true });
  // In single-chain mode the active list holds nothing but the current network, so there would be
  // nothing to choose from; the full list takes its place. Both lists are read on each render
  // because hooks mustn't be called conditionally.
  const configs = useIsSingleChainModeEnabled() ? all : active;
  const selectedId = selectedChainConfig && getChainConfigId(selectedChainConfig);

  return (
    <BottomSheet.Modal ref={sheet} snapPoints={HEIGHTS} enableDynamicSizing={false} {...props}>
      <View justifyContent="center" mt="8" mb="24">
        <BottomSheet.Title mt="0" mb="0">
          {title}
        </BottomSheet.Title>
        <HeaderButton type={headerButton} onPress={() => sheet.current?.close()} />
      </View>
      <BottomSheet.FlatList
        data={configs}
        keyExtractor={getChainConfigId}
        contentContainerStyle={{ gap: 8 }}
        ListFooterComponent={
          <View height={HIDDEN_BY_LOW_SHEET + bottom + getBottomsheetBottomPadding()} />
        }
        renderItem={({ item }: { item: ChainConfig }) => (
          <NetworkRow
            config={item}
            isSelected={getChainConfigId(item) === selectedId}
            onPress={() => {
              // An async `onSelect` isn't awaited: it runs up to its first `await`, then the sheet
              // is dismissed. The handler may therefore dismiss the sheet itself, as the one in
              // `CurrentNetworkDropdown` does.
              onSelect(item);
              sheet.current?.dismiss();
            }}
          />
        )}
      />
    </BottomSheet.Modal>
  );
});

type NetworkRowProps = { config: ChainConfig; isSelected: boolean; onPress: () => void };

const NetworkRow = ({ config, isSelected, onPress }: NetworkRowProps) => (
  <RadioRow isSelected={isSelected} height={40} onPress={onPress}>
    <ChainBadge chainConfig={config} size={28} cdnType="plain" borderless />
    <Text flex={1} numberOfLines={1}>
      {config.displayName}
    </Text>
  </RadioRow>
);

/**
 * Draws the button at the left for "back" and at the right for "done". It is positioned
 * absolutely, so the title stays centred whichever is shown.
 */
function HeaderButton({ type, onPress }: { type: string; onPress: () => void }) {
  if (type === 'back') {
    return (
      <StyledTouchableOpacity
        position="absolute"
        left={20}
        accessibilityLabel={appLabels.common.back}
        onPress={onPress}
      >
        <CaretLeft size={24} />
      </StyledTouchableOpacity>
    );
  }
  // Any other type, such as "none", gives no button.
  if (type !== 'done') return null;
  return (
    <StyledTouchableOpacity position="absolute" right={20} onPress={onPress}>
      <Text variant="body-m-strong" color="text-on-secondary-plain">
        {appLabels.selectNetworkModal.doneButton}
      </Text>
    </StyledTouchableOpacity>
  );
}
