/*
 * Shows network badges, the dropdown for the current network and the sheet in which networks are
 * chosen. The badges get their configs directly from constants, while the list of active ids is
 * read from the store. On mount the section dispatches the default configs to that store, so a
 * store provider has to surround it.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { DEFAULT_CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { ActiveNetworksBottomSheet } from 'app/chains/ui/ActiveNetworksBottomSheet';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { CurrentNetworkDropdown } from 'app/chains/ui/CurrentNetworkDropdown';
import { useActiveChainConfigIds } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, Text, useBottomSheetModal, View } from 'app/design-system';
import { useEffect } from 'react';
import { Example } from './Example';

/**
 * Taken by position: the badges depend on the order of the first two default configs.
 */
const [kestrel, testnet] = DEFAULT_CHAIN_CONFIGS;
/**
 * A changed copy, so the badge for a custom network can stand next to the one for kestrel, whose
 * own config stays as it was.
 */
const custom = { ...kestrel, displayName: 'my own node', isCustom: true } as ChainConfig;

export function NetworkSection() {
  const dispatch = useAppDispatch();
  const active = useActiveChainConfigIds();
  const sheet = useBottomSheetModal();
  // Runs after the first render, so that render still lists the ids that were active before the
  // dispatch.
  useEffect(() => {
    // Each config is copied before defaultEnabled is set, which leaves the shared constants
    // untouched for other code that imports them.
    const offered = DEFAULT_CHAIN_CONFIGS.map(config => ({ ...config, defaultEnabled: true }));
    dispatch(upsertChainConfigs(offered));
  }, [dispatch]);
  return (
    <>
      <Example title="Badges: own logo, stored logo, test, custom, no logo, no network">
        <View flexDirection="row" gap="M" alignItems="center">
          <ChainBadge chainConfig={kestrel} />
          <ChainBadge chainConfig={kestrel} cdnType="plain" />
          <ChainBadge chainConfig={testnet} />
          <ChainBadge chainConfig={custom} />
          <ChainBadge chainConfig={kestrel} uri="http://localhost:8082/nothing.png" />
          <ChainBadge />
          <ChainBadge chainConfig={kestrel} size={40} />
          <ChainBadge chainConfig={testnet} size={40} />
        </View>
      </Example>
      <Example title="The current network">
        <CurrentNetworkDropdown />
      </Example>
      <Example title="Active networks">
        <Text testID="activeNetworks" mb="S">
          {active.join(', ')}
        </Text>
        <Button onPress={() => sheet.current?.present()}>Choose networks</Button>
        <ActiveNetworksBottomSheet ref={sheet} />
      </Example>
    </>
  );
}
