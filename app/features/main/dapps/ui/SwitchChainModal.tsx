import { updateCurrentChainConfig } from 'app/chains/state/chainThunks';
import { getChainConfigFromChainId } from 'app/chains/state/readChains';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import {
  useChainConfigByChainId,
  useCurrentChainConfig,
  useIsSingleChainModeEnabled,
} from 'app/chains/ui/useChainConfigs';
import { useSession } from 'app/connections/ui/useSession';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { BottomSheet, Button, View } from 'app/design-system';
import { ArrowRight } from 'app/design-system/icons/ArrowRight';
import appLabels from 'app/design-system/labels/appLabels';
import { readHost } from 'kits/dapp';
import { ChainModalHead } from './ChainModalHead';
import { type ActionSheetProps, useApprovalBottomsheet } from './useApprovalBottomsheet';

const label = appLabels.switchChainModal;
const BADGE_SIZE = 64;

/** Asks whether a site may switch to another network. */
export function SwitchChainModal({ ref, action }: ActionSheetProps) {
  const { chainId: wanted } = action.payload as { chainId: number };
  const session = useSession({ hostname: readHost(action.metadata.url) });
  const current = useCurrentChainConfig();
  const ofSession = useChainConfigByChainId(session?.chainIds[0] ?? current?.chainId ?? 0);
  const isSingleChain = useIsSingleChainModeEnabled();
  const { frame, approve, reject } = useApprovalBottomsheet(action, ref, {
    onApprove: () => {
      const config = getChainConfigFromChainId(wanted);
      // In single-chain mode, the wallet itself switches to that network, too.
      if (isSingleChain && config) dispatchAfterInteraction(updateCurrentChainConfig(config));
      return {};
    },
  });
  return (
    <BottomSheet.Modal {...frame}>
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <ChainModalHead {...label} metadata={action.metadata} />
        <View flexDirection="row" alignItems="center" gap="16" my="24">
          <ChainBadge chainConfig={ofSession ?? current} size={BADGE_SIZE} />
          <ArrowRight size={32} color="icon-subdued" />
          <ChainBadge chainConfig={useChainConfigByChainId(wanted)} size={BADGE_SIZE} />
        </View>
        <View flexDirection="row" gap="12" alignSelf="stretch">
          <Button flex={1} variant="secondary" onPress={reject}>
            {label.cancelButton}
          </Button>
          <Button flex={1.5} disabled={!approve} onPress={approve}>
            {label.switchButton}
          </Button>
        </View>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
