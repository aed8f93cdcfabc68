import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppSelector } from 'app/core/store/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { links } from 'app/platform/links';
import { useEffect, useState } from 'react';
import { LinkIntake } from './LinkIntake';

/** Follows links from outside for as long as the app runs. Mounted once. */
export function useDeeplink(): void {
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  const [intake] = useState(() => new LinkIntake());

  useEffect(() => {
    links.getInitialUrl().then(
      link => link && intake.receive(link),
      error => Log.error('useDeeplink', error),
    );
    return links.subscribe(link => intake.receive(link));
  }, [intake]);

  useEffect(() => {
    if (!isUnlocked) return;
    const openPending = () => requestInteractions(() => intake.openPending(), 0);
    openPending();
    return navigationRef.addListener('state', openPending);
  }, [isUnlocked, intake]);
}
