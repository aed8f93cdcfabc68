import { setBackToDAppModal } from 'app/core/app/appSlice';
import { useAppSelector } from 'app/core/store/hooks';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { BottomSheet, Button, Text, useBottomSheetModal } from 'app/design-system';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { appState } from 'app/platform/appState';
import { ActionType } from 'kits/dapp';
import { useEffect } from 'react';

const label = appLabels.backToDAppModal;
const SHOWN_MS = 3000;

/** Says that a dApp's request was approved, and that the user can return to the dApp. */
export function BackToDAppModal() {
  const { isVisible, actionType } = useAppSelector(state => state.app.backToDAppModal);
  const isShown = useAppSelector(state => state.app.isUnlocked) && isVisible;
  const sheet = useBottomSheetModal();

  useEffect(() => {
    if (!isShown) return undefined;
    const close = () => sheet.current?.dismiss();
    sheet.current?.present();
    const timer = setTimeout(close, SHOWN_MS);
    const stop = appState.subscribe(status => status !== 'active' && close());
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [isShown, sheet]);

  return (
    <BottomSheet.Modal
      ref={sheet}
      onDismiss={() => dispatchAfterInteraction(setBackToDAppModal({ isVisible: false }))}
    >
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <CheckCircle size={48} weight="fill" color="icon-success" />
        <BottomSheet.Title mt="12" mb="4">
          {actionType === ActionType.SESSION_REQUEST ? label.connected : label.confirmed}
        </BottomSheet.Title>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.description}
        </Text>
        <Button mt="24" alignSelf="stretch" onPress={() => sheet.current?.dismiss()}>
          {label.button}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
