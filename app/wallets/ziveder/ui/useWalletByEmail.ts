import { useNavigation } from 'app/core/navigation/useNavigation';
import { type TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { canSign } from 'kits/wallet/WalletType';
import type { SignInMode } from 'kits/ziveder';
import { useCheckWalletLimit } from '../../ui/useWallets';
import {
  showAccountLinkedWithOtherWallet,
  showDeletingAccount,
  showNotBackedUpMpcAccount,
  showReachLimitMpcDialog,
} from '../../ui/walletDialogs';
import { walletModule } from '../../walletModule';
import { createSignInClient } from '../signInClient';
import { findAccountWallet } from '../state/findAccountWallet';
import { useSignIn } from './useSignIn';

const EVENT_NAMES = { login: 'Login - Social Login', register: 'Register - Social Login' } as const;

/** Outlives the screens: the lock may take one away while the service's page is open. */
const client = createSignInClient('wallet');

/** Whether the sign-in that leads back with this link can still end. */
export const isSignInOpen = (link: string): Promise<boolean> => client.isOwnLink(link);

interface Way {
  mode: SignInMode;
  /** Whether it leads to the first wallet or to one more. */
  type: 'new' | 'add';
  category: TrackingCategory;
}

async function holds(address: string): Promise<boolean> {
  const holders = await walletModule.getWalletByAddress(address);
  return holders.some(wallet => canSign(wallet.getState().type));
}

/** Leads through a sign-in to the recovery password: the one of the account's wallet, or that of a new one. */
export function useWalletByEmail({ mode, type, category }: Way) {
  const navigation = useNavigation();
  const { mpcReachLimit } = useCheckWalletLimit();
  const { signIn } = useSignIn(client, async signedIn => {
    const { person, address, wallet } = await findAccountWallet(signedIn);
    if (address && (await holds(address))) {
      Toast.arise({ content: appLabels.manageWallet.existedWallet, intent: 'danger' });
      return;
    }
    const enter = () => navigation.navigate('EnterRecoveryPassword', { type, person });
    if (wallet === 'none') navigation.navigate('SetupRecoveryPassword', { type, person });
    else if (wallet === 'backedUp') enter();
    else if (wallet === 'deleting') showDeletingAccount(person.email ?? '', enter);
    else if (wallet === 'notBackedUp') showNotBackedUpMpcAccount();
    else showAccountLinkedWithOtherWallet();
  });
  return () => {
    if (mpcReachLimit) {
      showReachLimitMpcDialog();
      return;
    }
    trackClick(category, EVENT_NAMES[mode]);
    void signIn(mode);
  };
}
