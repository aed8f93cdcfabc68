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
  /** The text on the track. */
  confirmBtn: string;
  onConfirmed: () => void;
  /** Shown above the title. */
  icon?: ReactNode;
  /** Shown on the knob. */
  confirmIcon?: ReactNode;
  cancelBtn?: string;
  onCancel: () => void;
}

/** The content of a sheet in which the user confirms something by a swipe. */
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

/**
 * A sheet in which the user confirms something by a swipe. It stays open afterwards: its owner decides what follows.
 */
export function SwipeToConfirmModal({ ref, onCancel, ...props }: SwipeToConfirmModalProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const cancel = () => {
    sheet.current?.dismiss();
    onCancel?.();
  };
  return (
    // Otherwise a swipe that drifts up or down would drag the sheet.
    <BottomSheet.Modal ref={sheet} enableContentPanningGesture={false}>
      <BottomSheet.StyledView px="20" gap="16">
        <SwipeToConfirm {...props} onCancel={cancel} />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
