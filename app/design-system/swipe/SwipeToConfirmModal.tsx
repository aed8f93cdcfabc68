import type { ReactNode, Ref } from 'react';
import { Button } from '../button/Button';
import { Trash } from '../icons/Trash';
import appLabels from '../labels/appLabels';
import { FramedIcon } from '../layout/FramedIcon';
import { BottomSheet } from '../sheet/BottomSheet';
import { type BottomSheetModalHandle, useForwardBottomSheetModal } from '../sheet/sheetHandles';
import { SwipeButton } from './SwipeButton';

interface SwipeToConfirmProps {
  title: string;
  /** Stands on the track. */
  confirmBtn: string;
  onConfirmed: () => void;
  /** Stands above the title. */
  icon?: ReactNode;
  /** Stands on the knob. */
  confirmIcon?: ReactNode;
  cancelBtn?: string;
  onCancel: () => void;
}

/** What a sheet holds that has something agreed to by a swipe. */
export const SwipeToConfirm = ({
  title,
  confirmBtn,
  onConfirmed,
  icon = <Trash size={40} weight="fill" />,
  confirmIcon = <Trash size={20} color="white" />,
  cancelBtn = appLabels.manageWallet.cancelBtn,
  onCancel,
}: SwipeToConfirmProps) => (
  <>
    <FramedIcon mt="16">{icon}</FramedIcon>
    <BottomSheet.Title>{title}</BottomSheet.Title>
    <SwipeButton icon={confirmIcon} text={confirmBtn} onSwiped={onConfirmed} />
    <Button variant="subtle" onPress={onCancel}>
      {cancelBtn}
    </Button>
  </>
);

type SwipeToConfirmModalProps = Omit<SwipeToConfirmProps, 'onCancel'> & {
  ref: Ref<BottomSheetModalHandle>;
  onCancel?: () => void;
};

/** Has something agreed to by a swipe. It stays open then: its owner decides what follows. */
export function SwipeToConfirmModal({ ref, onCancel, ...props }: SwipeToConfirmModalProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const cancel = () => {
    sheet.current?.dismiss();
    onCancel?.();
  };
  return (
    // A swipe that drifts would drag the sheet away.
    <BottomSheet.Modal ref={sheet} enableContentPanningGesture={false}>
      <BottomSheet.StyledView px="20" gap="16">
        <SwipeToConfirm {...props} onCancel={cancel} />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
