/*
 * Answers a request about a network with a sheet whose one button approves it with an empty
 * result. The chain ID is looked up first, and whether a config is found decides the texts, the
 * button's label and whether the settings open afterwards.
 */
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { openInternalLink } from 'app/core/links/openLinks';
import { BottomSheet, Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { ChainModalHead } from './ChainModalHead';
import { type ActionSheetProps, useApprovalBottomsheet } from './useApprovalBottomsheet';

const { addChainModal, chainsNotEnabledModal } = appLabels;
/**
 * Named like the props of ChainModalHead, because they are spread into it. The texts of
 * addChainModal need the same two keys.
 */
const { title, one: description, button } = chainsNotEnabledModal.notEnabled;

/**
 * Says that sites can't add networks. If the wallet has the network, a button leads to the settings, where the user can
 * switch it on.
 */
export function AddChainModal({ ref, action }: ActionSheetProps) {
  // The cast checks nothing at run time: the payload must already hold a numeric chainId.
  const { chainId } = action.payload as { chainId: number };
  const inactive = useChainConfigByChainId(chainId);
  const { frame, approve } = useApprovalBottomsheet(action, ref, {
    onApprove() {
      // Opening the settings isn't awaited, so the reply doesn't depend on its outcome.
      if (inactive) requestInteractions(() => void openInternalLink('settings'));
      return {};
    },
  });
  return (
    <BottomSheet.Modal {...frame}>
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <ChainModalHead
          {...(inactive ? { title, description } : addChainModal)}
          metadata={action.metadata}
          chains={inactive?.displayName}
        />
        <Button mt="24" alignSelf="stretch" disabled={!approve} onPress={approve}>
          {inactive ? button : addChainModal.gotchaButton}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
