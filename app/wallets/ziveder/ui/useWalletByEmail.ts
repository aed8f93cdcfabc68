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

/** Outside the hook, because it must outlive it: the lock may close the screen while the sign-in page is open. */
const client = createSignInClient('wallet');

/** Whether this return link can still complete a sign-in. */
export const isSignInOpen = (link: string): Promise<boolean> => client.isOwnLink(link);

interface Way {
  mode: SignInMode;
  /** "new" for the first wallet, "add" for another one. */
  type: 'new' | 'add';
  category: TrackingCategory;
}

async function holds(address: string): Promise<boolean> {
  const holders = await walletModule.getWalletByAddress(address);
  return holders.some(wallet => canSign(wallet.getState().type));
}

/**
 * Returns a function that signs the user in. The next screen asks for the recovery password of the account's wallet, or
 * lets the user choose one for a new wallet.
 */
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
