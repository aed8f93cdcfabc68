/*
 * Shows the switch for custom networks and, while it is on, the list in which they are managed.
 * The switch keeps no state: a press dispatches the opposite of the current value, and the screen
 * changes when the hook returns the new one.
 */
import { setCustomRPCEnableStatus } from 'app/chains/state/chainThunks';
import { useIsCustomRpcActive } from 'app/chains/ui/useChainConfigs';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { ScreenBox, ScrollView, Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { WalletType } from 'kits/wallet/WalletType';
import { SwitchRow } from '../SwitchRow';
import { CustomRPCList } from './CustomRPCList';

const label = appLabels.customRpc.enableCustomRpc;

/** The switch for custom networks, and their list. */
export function CustomRPC() {
  const isOn = useIsCustomRpcActive();
  // Without a current account the comparison yields false, so the note about this wallet type
  // stays hidden.
  const isZiveder = useCurrentAccount()?.type === WalletType.MPC;
  return (
    <ScreenBox px="0" edges={[]}>
      <ScrollView contentContainerStyle={{ padding: 20, paddingTop: 8 }}>
        <SwitchRow
          label={label.title}
          subtitle={label.description}
          isOn={isOn}
          onToggle={() => dispatchAfterInteraction(setCustomRPCEnableStatus(!isOn))}
        />
        {isZiveder && (
          <Text variant="body-s" color="text-subdued" mt="16">
            {label.mpcNote}
          </Text>
        )}
        {isOn && <CustomRPCList mt="24" />}
      </ScrollView>
    </ScreenBox>
  );
}
