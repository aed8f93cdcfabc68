import { navigationRef } from 'app/core/navigation/rootNavigate';
import { useAppSelector } from 'app/core/store/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { appState } from 'app/platform/appState';
import { whenActive } from 'app/platform/appState/whenActive';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { useEffect } from 'react';
import { LinkIntake } from './LinkIntake';

/** Outlives the app's window: Android may close it and open another one in the same process. */
const intake = new LinkIntake();
let launchLink: string | undefined;

/**
 * Handles a link once the app is in the foreground. The system reports a link earlier than that, and the app may lock
 * itself when it comes to the foreground.
 */
async function receive(link: string): Promise<void> {
  if (appState.getCurrent() !== 'active') {
    await whenActive();
    await new Promise<void>(resolve => requestInteractions(resolve, 0));
  }
  intake.receive(link);
}

/**
 * Handles the link that launched the app. iOS reports it again to each new window of the same process, so a repeated
 * link is ignored there. Android reports it only to the window that the link has opened.
 */
async function receiveLaunchLink(): Promise<void> {
  const link = await links.getInitialUrl();
  if (link && !(device.isIOS && link === launchLink)) void receive(link);
  launchLink = link;
}

/** Follows links from outside for as long as the app is shown. Mounted once. */
export function useDeeplink(): void {
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);

  useEffect(() => {
    receiveLaunchLink().catch(error => Log.error('useDeeplink', error));
    return links.subscribe(link => void receive(link));
  }, []);

  useEffect(() => {
    if (!isUnlocked) return;
    const openPending = () => requestInteractions(() => intake.openPending(), 0);
    openPending();
    return navigationRef.addListener('state', openPending);
  }, [isUnlocked]);
}
