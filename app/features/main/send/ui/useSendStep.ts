import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import type { ToastIntent } from 'app/core/toast/toastSlice';
import appLabels from 'app/design-system/labels/appLabels';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';
import { useEffect } from 'react';

const MISSING: { content: string; intent: ToastIntent } = {
  content: appLabels.selectRecipient.missingTransmission,
  intent: 'warning',
};

/**
 * What is being sent, and to whom as far as that is known. A step that is left without an asset, such as
 * after a change of the account, says so and leads home.
 */
export function useSendStep({ content, intent } = MISSING) {
  const navigation = useCompositedMainNavigation();
  const asset = useSendTransmission();
  const recipient = useAppSelector(state => state.transfer.recipient);
  const isLost = useIsFocused() && !asset;
  useEffect(() => {
    if (!isLost) return;
    navigation.popTo('Home');
    Toast.arise({ content, intent });
  }, [isLost, navigation, content, intent]);
  return { asset, recipient };
}
