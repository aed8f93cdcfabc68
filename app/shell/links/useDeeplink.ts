import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppSelector } from 'app/core/store/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { links } from 'app/platform/links';
import { useEffect } from 'react';
import { LinkIntake } from './LinkIntake';

/** Outlives the app's window: Android may close it and open another one in the same process. */
const intake = new LinkIntake();

/** Follows links from outside for as long as the app is shown. Mounted once. */
export function useDeeplink(): void {
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);

  useEffect(() => {
    links.getInitialUrl().then(
      link => link && intake.receive(link),
      error => Log.error('useDeeplink', error),
    );
    return links.subscribe(link => intake.receive(link));
  }, []);

  useEffect(() => {
    if (!isUnlocked) return;
    const openPending = () => requestInteractions(() => intake.openPending(), 0);
    openPending();
    return navigationRef.addListener('state', openPending);
  }, [isUnlocked]);
}
