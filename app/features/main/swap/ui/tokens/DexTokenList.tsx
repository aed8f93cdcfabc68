/*
 * Combines the network chips with one of two token lists, picked by the side given in the route.
 * The chosen network is held here: the chips change it, and the list below receives its chain ID.
 * In single-chain mode the chips are left out and the current network applies.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { ChainConfig } from 'app/chains/ChainConfig';
import {
  useActiveChainConfigs,
  useCurrentChainConfig,
  useIsSingleChainModeEnabled,
} from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { ScreenBox } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { useMemo, useState } from 'react';
import { kestrelFirst } from '../../rules/kestrelFirst';
import { Field } from '../../state/dexSlice';
import { ModalHeader } from '../ModalHeader';
import { useDexChainIds } from '../useDexForm';
import { DexChainChipList } from './DexChainChipList';
import { DexFromTokenList } from './DexFromTokenList';
import { DexReceiveTokenList } from './DexReceiveTokenList';

/** The screen that chooses the token of one side: one of the account's tokens to sell, or any listed token to buy. */
export function DexTokenList() {
  const { targetedField, targetChainConfig } =
    useRoute<RouteProp<MainParams, 'DexTokenList'>>().params;
  const active = useActiveChainConfigs();
  // `sort` reorders an array in place, so it works on a copy and leaves the array from the hook as
  // it was.
  const chains = useMemo(() => [...active].sort(kestrelFirst), [active]);
  const isSingleChain = useIsSingleChainModeEnabled();
  const current = useCurrentChainConfig();
  const [soldOn] = useDexChainIds();
  // The start value is the network from the route, else that of the sold token, else the current
  // one. It is used for the first render only, so later changes to these don't override the user's
  // choice.
  const [chosen, setChosen] = useState<ChainConfig | undefined>(
    targetChainConfig ?? chains.find(({ chainId }) => chainId === soldOn) ?? current,
  );
  // Single-chain mode ignores `chosen`, even if the route named another network.
  const selected = isSingleChain ? current : chosen;
  const isSold = targetedField === Field.TokenIn;
  // Another chip changes only the `chainId` of the same mounted component, so the search text
  // survives a switch of network.
  const List = isSold ? DexFromTokenList : DexReceiveTokenList;
  return (
    <ScreenBox px="0" edges={['top']}>
      <ModalHeader
        title={isSold ? appLabels.dex.sell : appLabels.dex.receive}
        // On iOS, the user closes the screen by pulling it down.
        canCancel={!device.isIOS}
      />
      {!isSingleChain && (
        <DexChainChipList
          data={chains}
          selectedChainConfig={selected}
          onChangeChainConfig={setChosen}
        />
      )}
      {selected && <List chainId={selected.chainId} />}
    </ScreenBox>
  );
}
