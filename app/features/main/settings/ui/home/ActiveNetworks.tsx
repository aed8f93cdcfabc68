import { hasSameIds } from 'app/chains/rules/activeNetworks';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useActiveChainConfigs, useAllChainConfigs } from 'app/chains/ui/useChainConfigs';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import type { ComponentProps } from 'react';
import { Network } from './drawings';

const label = appLabels.activeNetworks;
const SHOWN = 4;

/** Shows which networks are active. */
export function ActiveNetworks(props: ComponentProps<typeof OptionItem>) {
  const active = useActiveChainConfigs({ sorted: true });
  const all = useAllChainConfigs();
  const hasAll = hasSameIds(active.map(getChainConfigId), all.map(getChainConfigId));
  return (
    <OptionItem
      {...props}
      icon={
        // A box of the same size as the other rows' icons, because this icon is wider.
        <View width={24} height={24} alignItems="center" justifyContent="center">
          <Network />
        </View>
      }
      label={label.title}
      caretRight
      suffix={
        hasAll ? (
          label.all
        ) : (
          <View flexDirection="row" alignItems="center" gap="4" mr="8">
            {active.slice(0, SHOWN).map(config => (
              <ChainBadge
                key={getChainConfigId(config)}
                chainConfig={config}
                size={20}
                cdnType="plain"
                borderless
              />
            ))}
            {active.length > SHOWN && <Text color="text-subdued"> ... </Text>}
          </View>
        )
      }
    />
  );
}
