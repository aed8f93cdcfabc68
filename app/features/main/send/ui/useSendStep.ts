import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import type { ToastIntent } from 'app/core/toast/toastSlice';
import appLabels from 'app/design-system/labels/appLabels';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';
import { useEffect, useState } from 'react';

const MISSING: { content: string; intent: ToastIntent } = {
  content: appLabels.selectRecipient.missingTransmission,
  intent: 'warning',
};

/**
 * The asset that is being sent, and the recipient once there is one. A step whose asset is gone says so and returns to
 * the home screen: the account has changed, or a link or a message has started another send. The amount and recipient
 * on this screen weren't meant for that send.
 */
export function useSendStep({ content, intent } = MISSING) {
  const navigation = useCompositedMainNavigation();
  const present = useSendTransmission();
  const [own] = useState(present);
  const asset = present === own ? own : null;
  const recipient = useAppSelector(state => state.transfer.recipient);
  const isLost = useIsFocused() && !asset;
  useEffect(() => {
    if (!isLost) return;
    navigation.popTo('Home');
    Toast.arise({ content, intent });
  }, [isLost, navigation, content, intent]);
  return { asset, recipient };
}
