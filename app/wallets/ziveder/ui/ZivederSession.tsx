import { useBottomSheetModal as useOpenSheets } from '@gorhom/bottom-sheet';
import { type ExpiredSessionType, setExpiredSessionType } from 'app/core/app/appSlice';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { whenIdle } from 'app/design-system/time/waiting';
import { WalletType } from 'kits/wallet/WalletType';
import { MpcErrorCode, type MpcListener } from 'kits/ziveder';
import { useEffect, useRef } from 'react';
import { showExpiredSessionDialog } from '../../ui/walletDialogs';
import { mpcSdk } from '../mpcSdk';
import { findMpcWallet } from '../mpcWallets';
import { toExpiredSession } from '../rules/expiredSession';
import { checkSession, keepTokens, reportExpired } from '../state/zivederSession';
import { markSession } from '../state/zivederWallets';
import { useSignIn } from './useSignIn';

const POLICY_SHOWN_MS = 5000;
/** Signals that come together ask once. */
const ASK_AGAIN_AFTER_MS = 3000;

/** Notices when the Ziveder wallet can't sign any more, and leads its owner back. It draws nothing. */
export function ZivederSession() {
  useSessionCheck();
  useExpiredSession();
  return null;
}

function useSessionCheck(): void {
  const dispatch = useAppDispatch();
  const isCurrent = useAppSelector(state => state.auth.currentAccount?.type === WalletType.MPC);

  useEffect(() => {
    whenIdle()
      .then(() => dispatch(checkSession()))
      .catch(error => Log.error('useSessionCheck', error));
  }, [dispatch]);

  const hear: MpcListener = useLatestHandler<Parameters<MpcListener>>((_event, error) => {
    if (!error) return;
    const type = toExpiredSession(error);
    if (type) dispatch(reportExpired(type));
    const isRefused = error.code === MpcErrorCode.MPCInitializeProtocolFailedCode;
    if (!isRefused || error.serverErrorCode === null || !isCurrent) return;
    const reason = error.closedReason.charAt(0).toUpperCase() + error.closedReason.slice(1);
    const content = `${commonLabel.policyError}:\n${reason}`;
    Toast.arise({ content, intent: 'danger', duration: POLICY_SHOWN_MS });
  });
  useEffect(() => {
    mpcSdk.addEventListener(hear);
    return () => mpcSdk.removeEventListener(hear);
  }, [hear]);
}

function useExpiredSession(): void {
  const dispatch = useAppDispatch();
  const navigation = useCompositedMainNavigation();
  const { dismissAll } = useOpenSheets();
  const expired = useAppSelector(state => state.app.expiredSessionType);
  const askedAt = useRef(0);
  const signInAgain = useSignInAgain();

  const ask = useLatestHandler((type: ExpiredSessionType) => {
    if (Date.now() - askedAt.current < ASK_AGAIN_AFTER_MS) return;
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

/** Has the wallet's owner sign in once more, and asks again when somebody else does or nobody. */
function useSignInAgain() {
  const dispatch = useAppDispatch();
  const isRenewed = useRef(false);
  const signIn = useSignIn(async person => {
    const wallet = findMpcWallet();
    if (!wallet) return;
    if (person.sub !== wallet.getState().auth.userId) {
      Toast.arise({ content: commonLabel.authenticateFailed, intent: 'danger' });
      return;
    }
    await keepTokens(wallet, person);
    dispatch(markSession(undefined));
    isRenewed.current = true;
  });
  return async () => {
    isRenewed.current = false;
    await signIn('login');
    if (!isRenewed.current) dispatch(reportExpired('token'));
  };
}
