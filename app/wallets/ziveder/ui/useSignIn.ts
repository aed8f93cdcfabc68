import { DEEPLINK_SOCIAL_LOGIN } from 'app/core/links/linkPrefixes';
import { useSetAppLoading } from 'app/core/loading/useAppLoading';
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showError, showGeneralError } from 'app/core/toast/toasts';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { sleepAsync } from 'app/design-system/time/waiting';
import { browserTab } from 'app/platform/browserTab';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import type { SignIn, SignInClient, SignInMethod, SignInMode } from 'kits/ziveder';
import { useEffect, useRef } from 'react';
import { setSSOResponseUrl } from '../../state/authSlice';

const METHODS: SignInMethod[] = ['google', 'apple', 'magic_link', 'facebook'];
/** The link that returns to the app may arrive a moment after the sign-in page has closed. */
const LATE_LINK_MS = 3000;
/** The error in the return link if the user has cancelled the sign-in. */
const CANCELLED = 'access_denied';

/** Takes the sign-in's return link out of the Redux store. Returns `false` if it was taken already. */
export const claim = (link: string) => (dispatch: AppDispatch, getState: () => RootState) => {
  if (getState().auth.ssoResponseUrl !== link) return false;
  dispatch(setSSOResponseUrl(undefined));
  return true;
};

/**
 * Lets the user sign in on a web page, and passes the result to `use` behind the loading overlay.
 *
 * - The page returns to the app by a link. Only the link of the page that `client` opened last is accepted. It is
 *   accepted once, however late it comes. If the system has ended the app meanwhile, it must come within 15 minutes.
 * - `signIn` opens the page. It resolves when `use` is done, or if no link has come.
 */
export function useSignIn(client: SignInClient, use: (signIn: SignIn) => Promise<void>) {
  const dispatch = useAppDispatch();
  const setLoading = useSetAppLoading();
  const link = useAppSelector(state => state.auth.ssoResponseUrl);
  // The app may lock as it comes back: the link then waits for the unlock.
  const isInFront = useAppFocus();
  const judging = useRef<Promise<void>>(undefined);
  const taking = useRef<Promise<void>>(undefined);
  const openAlone = useOneAtATime();

  const take = useMemoizedFn(async (taken: string) => {
    browserTab.endSignIn();
    setLoading(true);
    try {
      const refusal = new URL(taken).searchParams.get('error');
      if (refusal === null) await use(await client.parseResult(taken));
      else if (refusal !== CANCELLED) showGeneralError();
    } catch (error) {
      Log.error('useSignIn', error);
      showError(error);
    } finally {
      setLoading(false);
    }
  });
  useEffect(() => {
    if (link === undefined || !isInFront) return;
    let isLeft = false;
    judging.current = client.isOwnLink(link).then(isOwn => {
      if (isOwn && !isLeft && dispatch(claim(link))) taking.current = take(link);
    });
    return () => {
      isLeft = true;
    };
  }, [link, isInFront, client, take, dispatch]);

  const signIn = async (mode: SignInMode): Promise<void> => {
    try {
      // A second press would end the sign-in that the first one has started.
      await openAlone(() => {
        taking.current = undefined;
        return browserTab.signIn(client.getUrl(mode, METHODS), DEEPLINK_SOCIAL_LOGIN);
      });
    } catch (error) {
      Log.error('useSignIn - page', error);
      showGeneralError();
      return;
    }
    if (!taking.current) await sleepAsync(LATE_LINK_MS);
    await taking.current;
  };
  return {
    signIn,
    /** Resolves once no return link is being processed. */
    settled: async () => {
      await judging.current;
      await taking.current;
    },
  };
}
