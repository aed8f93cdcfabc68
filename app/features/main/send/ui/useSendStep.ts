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
 * What is being sent, and to whom as far as that is known. A step that is left without its asset says so and
 * leads home: the account has changed, or a link or a message has led to another send, and the amount and the
 * recipient that stand here were never meant for that.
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
