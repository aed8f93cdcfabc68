import { TrackingCategory } from 'app/core/tracking/trackingManager';
import { useWalletByEmail } from 'app/wallets/ziveder/ui/useWalletByEmail';

/** Takes the link of a sign-in during which the system has ended the app. It draws nothing. */
export function SignInGoesOn() {
  useWalletByEmail({ mode: 'login', type: 'new', category: TrackingCategory.Onboarding });
  return null;
}
