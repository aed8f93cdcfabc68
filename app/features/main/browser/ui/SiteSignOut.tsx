import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { SiteDataRemover } from 'app/platform/siteData';
import { browserActions } from '../state/browserSlice';

/** After a reset, removes what sites have stored on the device, such as logins. */
export function SiteSignOut() {
  const dispatch = useAppDispatch();
  const isDue = useAppSelector(state => state.browser.isSignOutDue);
  return isDue ? <SiteDataRemover onEnd={() => dispatch(browserActions.endSignOut())} /> : null;
}
