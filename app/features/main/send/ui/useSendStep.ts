import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import type { ToastIntent } from 'app/core/toast/toastSlice';
import appLabels from 'app/design-system/labels/appLabels';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';
import { useEffect, useState } from 'react';

const MISSING: { content: string; intent: ToastIntent } = {
  content: appLabels.selectRecipient.missingTransmission,
  intent: 'warning',
};

/** The assets of payments that the user has confirmed, except failed ones. */
export const confirmedAssets = new WeakSet<Transmission>();

/**
 * The asset that is being sent, and the recipient once there is one. If the asset is no longer the one that this screen
 * was opened for, it shows a toast and returns to the home screen: the amount and recipient on this screen weren't
 * meant for another asset. This happens when the user changes the account, or begins another send after following a
 * link or a push message. No toast appears for a payment that is being sent or has been sent.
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
    if (!own || !confirmedAssets.has(own)) Toast.arise({ content, intent });
  }, [isLost, own, navigation, content, intent]);
  return { asset, recipient };
}
