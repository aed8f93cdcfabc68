import { BottomSheet, Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useForwardBottomSheetModal } from 'app/design-system/sheet/sheetHandles';
import { ChainModalHead } from './ChainModalHead';
import { type ActionSheetProps, useApprovalBottomsheet } from './useApprovalBottomsheet';

const label = appLabels.addChainModal;

/** Says that sites can't add networks. */
export function AddChainModal({ ref, action }: ActionSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { approve, onDismiss } = useApprovalBottomsheet(action, sheet, {});
  return (
    <BottomSheet.Modal ref={sheet} onDismiss={onDismiss}>
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <ChainModalHead {...label} metadata={action.metadata} />
        <Button mt="24" alignSelf="stretch" onPress={approve}>
          {label.gotchaButton}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
