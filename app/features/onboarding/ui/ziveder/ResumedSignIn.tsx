import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory } from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { claim } from 'app/wallets/ziveder/ui/useSignIn';
import { isSignInOpen, useWalletByEmail } from 'app/wallets/ziveder/ui/useWalletByEmail';
import { useEffect } from 'react';

/**
 * Continues a sign-in after the system has ended the app, as soon as the return link arrives. If the link comes too
 * late, it shows a message. Renders nothing else.
 */
export function ResumedSignIn() {
  const dispatch = useAppDispatch();
  const link = useAppSelector(state => state.auth.ssoResponseUrl);
  useWalletByEmail({ mode: 'login', type: 'new', category: TrackingCategory.Onboarding });
  useEffect(() => {
    if (link === undefined) return;
    void isSignInOpen(link).then(isOpen => {
      if (isOpen || !dispatch(claim(link))) return;
      Toast.arise({ content: appLabels.welcome.signInOver, intent: 'warning' });
    });
  }, [link, dispatch]);
  return null;
}
