import { BottomSheet, Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { ChainModalHead } from './ChainModalHead';
import { type ActionSheetProps, useApprovalBottomsheet } from './useApprovalBottomsheet';

const label = appLabels.addChainModal;

/** Says that sites can't add networks. */
export function AddChainModal({ ref, action }: ActionSheetProps) {
  const { frame, approve } = useApprovalBottomsheet(action, ref, {});
  return (
    <BottomSheet.Modal {...frame}>
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <ChainModalHead {...label} metadata={action.metadata} />
        <Button mt="24" alignSelf="stretch" disabled={!approve} onPress={approve}>
          {label.gotchaButton}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
