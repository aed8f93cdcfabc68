/*
 * Shows a bottom sheet with a switch for each listed network and stores the choice when the sheet
 * is dismissed. `useActiveNetworks` holds the edited on/off map, keyed by config ID: a switch
 * calls `flip`, which changes only that map, and `onDismiss` calls `apply`, which dispatches the
 * resulting IDs. Kestrel stands apart as a fixed row without a switch.
 */
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Text, View } from 'app/design-system';
import { BEHIND_SWITCH, Toggle } from 'app/design-system/choice/Toggle';
import appLabels from 'app/design-system/labels/appLabels';
import { SettingLayout } from 'app/design-system/layout/SettingLayout';
import { getBottomsheetBottomPadding } from 'app/design-system/screen/screenSizes';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { ChainId } from 'kits/chains';
import type { Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChainConfig } from '../ChainConfig';
import { getChainConfigId } from '../rules/chainConfigId';
import { sortChainConfigs } from '../rules/selectableChains';
import { KESTREL_CONFIG_ID } from '../state/chainConfigsSlice';
import { getDefaultChainConfig } from '../state/readChains';
import { ChainBadge } from './ChainBadge';
import { useActiveNetworks } from './useActiveNetworks';

interface ActiveNetworksBottomSheetProps {
  ref?: Ref<BottomSheetModalHandle>;
  /**
   * Receives the IDs of the active networks after a change. It isn't called if the sheet closes
   * with the same networks active as before.
   */
  onUpdate?: (activeIds: string[]) => Promise<void>;
}

/**
 * Lower limit for the safe-area inset below the list: an inset of 0 is raised to 20, while 34
 * stays 34. The sheet's own padding is added to either.
 */
const LEAST_BOTTOM_SPACE = 20;
const label = appLabels.activeNetworks;

/** Switches networks on and off. The changes apply when the sheet closes. */
export function ActiveNetworksBottomSheet({ ref, onUpdate }: ActiveNetworksBottomSheetProps) {
  const { bottom } = useSafeAreaInsets();
  const { configs, networks, flip, apply } = useActiveNetworks(onUpdate);
  // Only the rows leave out Kestrel; `networks` and `apply` still work with the full `configs`.
  // `filter` also returns a new array, so sorting can't reorder the one that the selector has
  // cached.
  const listed = sortChainConfigs(
    configs.filter(config => getChainConfigId(config) !== KESTREL_CONFIG_ID),
  );
  return (
    <BottomSheet.Modal ref={ref} onDismiss={apply}>
      <BottomSheet.ScrollView
        contentContainerStyle={{
          paddingHorizontal: 20,
          paddingBottom: Math.max(bottom, LEAST_BOTTOM_SPACE) + getBottomsheetBottomPadding(),
        }}
      >
        <BottomSheet.Title>{label.btsTitle}</BottomSheet.Title>
        <View flexDirection="row" alignItems="center" p="16">
          <PlainBadge chainConfig={getDefaultChainConfig(ChainId.KESTREL)} />
          <View ml="12">
            <Text variant="body-s-strong">{label.kestrelNetwork}</Text>
            <Text variant="label-s" color="text-success">
              {label.activeAlways}
            </Text>
          </View>
        </View>
        {listed.map((config, index) => {
          const id = getChainConfigId(config);
          // A network without an entry in the map counts as off. `flip` agrees with this: it
          // negates `undefined` and so switches the network on.
          const isActive = networks[id] ?? false;
          return (
            <SettingLayout
              key={id}
              index={index}
              lastIndex={listed.length - 1}
              leftView={<PlainBadge chainConfig={config} />}
              title={config.displayName}
              rightView={
                <Toggle
                  aria-label={config.displayName}
                  active={isActive}
                  onChange={() => {
                    trackSwitch(config, isActive);
                    flip(id);
                  }}
                />
              }
              {...BEHIND_SWITCH}
              onPress={() => flip(id)}
            />
          );
        })}
      </BottomSheet.ScrollView>
    </BottomSheet.Modal>
  );
}

const PlainBadge = ({ chainConfig }: { chainConfig?: ChainConfig }) => (
  <ChainBadge chainConfig={chainConfig} size={24} cdnType="plain" borderless />
);

/**
 * Sends the state before the switch: turning on a network that was off reports `is_toggle: false`.
 */
const trackSwitch = ({ chainId }: ChainConfig, wasActive: boolean) =>
  trackClick(TrackingCategory.Settings, 'Switch Active Network', {
    chain_id: chainId,
    is_toggle: wasActive,
  });
