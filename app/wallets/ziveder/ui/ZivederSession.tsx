import { useBottomSheetModal as useOpenSheets } from '@gorhom/bottom-sheet';
import { type ExpiredSessionType, setExpiredSessionType } from 'app/core/app/appSlice';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { store } from 'app/core/store/access';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { waitForState } from 'app/core/store/waitForState';
import { TrackingCategory } from 'app/core/tracking/trackingManager';
import { useLatestHandler, useMemoizedFn } from 'app/design-system/base/hooks';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { whenIdle } from 'app/design-system/time/waiting';
import { timeSince } from 'kits/timeSince';
import { WalletType } from 'kits/wallet/WalletType';
import { MpcErrorCode, type MpcListener, type SignIn } from 'kits/ziveder';
import { useEffect, useRef } from 'react';
import { showDeletingAccount, showExpiredSessionDialog } from '../../ui/walletDialogs';
import { walletModule } from '../../walletModule';
import { mpcSdk } from '../mpcSdk';
import { findMpcWallet } from '../mpcWallets';
import { toExpiredSession } from '../rules/expiredSession';
import { createSignInClient } from '../signInClient';
import {
  checkSession,
  recoverAccount,
  reportExpired,
  resumeSession,
} from '../state/zivederSession';
import { useSignIn } from './useSignIn';
import { useWalletByEmail } from './useWalletByEmail';

const POLICY_SHOWN_MS = 5000;
/** Errors that come together raise only one prompt. */
const ASK_AGAIN_AFTER_MS = 3000;

/** Detects when the Ziveder wallet can't sign any more, and asks its owner for what is missing. It renders nothing. */
export function ZivederSession() {
  const { signInAgain, settled } = useSignInAgain();
  useSessionCheck(settled);
  useExpiredSession(signInAgain);
  // Continues a sign-in whose screen was closed by the lock or by the end of the app.
  useWalletByEmail({ mode: 'login', type: 'add', category: TrackingCategory.Wallet });
  return null;
}

/** Checks the session once `settled` resolves, and listens for later errors. */
function useSessionCheck(settled: () => Promise<void>): void {
  const dispatch = useAppDispatch();
  const isCurrent = useAppSelector(state => state.auth.currentAccount?.type === WalletType.MPC);

  const check = useMemoizedFn(async () => {
    await whenIdle();
    await settled();
    await dispatch(checkSession());
  });
  useEffect(() => {
    check().catch(error => Log.error('useSessionCheck', error));
  }, [check]);

  const hear: MpcListener = useLatestHandler<Parameters<MpcListener>>((_event, error) => {
    if (!error) return;
    const type = toExpiredSession(error);
    if (type) dispatch(reportExpired(type));
    const isRefused = error.code === MpcErrorCode.MPCInitializeProtocolFailedCode;
    if (!isRefused || error.serverErrorCode === null || !isCurrent) return;
    Toast.arise({
      content: commonLabel.policyError,
      intent: 'danger',
      duration: POLICY_SHOWN_MS,
    });
  });
  useEffect(() => {
    mpcSdk.addEventListener(hear);
    return () => mpcSdk.removeEventListener(hear);
  }, [hear]);
}

function useExpiredSession(signInAgain: () => Promise<void>): void {
  const dispatch = useAppDispatch();
  const navigation = useCompositedMainNavigation();
  const { dismissAll } = useOpenSheets();
  const expired = useAppSelector(state => state.app.expiredSessionType);
  const askedAt = useRef(0);

  const ask = useLatestHandler((type: ExpiredSessionType) => {
    if (timeSince(askedAt.current) < ASK_AGAIN_AFTER_MS) return;
    askedAt.current = Date.now();
    const settle = () => {
      askedAt.current = 0;
    };
    showExpiredSessionDialog(() => {
      settle();
      if (type === 'token') {
        void signInAgain();
        return;
      }
      navigation.navigate('EnterRecoveryPassword', { type: 'verify' });
      dismissAll();
    }, settle);
  });
  useEffect(() => {
    if (!expired) return;
    ask(expired);
    dispatch(setExpiredSessionType(undefined));
  }, [expired, ask, dispatch]);
}

/**
 * Outside the component, because it must outlive it: the app may lock itself and close the screen while the user looks
 * for the e-mail with the sign-in link.
 */
const renewalClient = createSignInClient('renewal');

/**
 * Lets the wallet's owner sign in again. The prompt returns if nobody signs in, or if the sign-in is for another
 * account.
 */
function useSignInAgain() {
  const dispatch = useAppDispatch();
  const isRenewed = useRef(false);
  const isLeft = useRef(false);
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
    };
  }, []);
  const renew = async (person: SignIn) => {
    const wallet = findMpcWallet();
    if (!wallet) return;
    if (person.sub !== wallet.getState().auth.userId) {
      Toast.arise({ content: commonLabel.authenticateFailed, intent: 'danger' });
      return;
    }
    await dispatch(resumeSession(wallet, person));
    isRenewed.current = true;
    // If this device has requested the deletion itself, `resumeSession` cancels it without asking.
    if (person.status === 'deleting' && !store.getState().auth.isDeletionOpen) {
      showDeletingAccount(person.email ?? '', () => dispatch(recoverAccount()));
    }
  };
  const { signIn, settled } = useSignIn(renewalClient, async person => {
    if (!walletModule.isLocked) return renew(person);
    // Not awaited: the loading overlay would cover the PIN pad.
    waitForState(() => !walletModule.isLocked)
      .then(() => renew(person))
      .catch(error => Log.error('useSignInAgain', error));
  });
  const signInAgain = async () => {
    isRenewed.current = false;
    await signIn('login');
    // If the app has locked itself and closed this screen, the next `checkSession` shows the prompt again.
    if (!isRenewed.current && !isLeft.current) dispatch(reportExpired('token'));
  };
  return { signInAgain, settled };
}
