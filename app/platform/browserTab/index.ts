import { openPageDialog } from '../browser/openPageDialog';
import { links } from '../links';
import type { BrowserTab } from './types';

let closeSignIn: (() => void) | undefined;

export const browserTab: BrowserTab = {
  // Nothing to start: the page opens in the browser that already runs.
  warmUp: async () => undefined,
  async open(url) {
    window.open(url, '_blank', 'noopener,noreferrer');
  },
  /**
   * In a browser, the sign-in page can't open a link into the app. It runs in a frame and posts the link as `{ link }`
   * instead.
   */
  signIn(url, returnLink) {
    closeSignIn?.();
    return new Promise(resolve => {
      const { frame, close } = openPageDialog(url, () => {
        removeEventListener('message', receive);
        closeSignIn = undefined;
        resolve();
      });
      const receive = ({ source, origin, data }: MessageEvent) => {
        const isPage = source === frame.contentWindow && origin === new URL(url).origin;
        const link = isPage ? data?.link : undefined;
        if (typeof link !== 'string' || !link.startsWith(returnLink)) return;
        void links.open(link);
        close();
      };
      addEventListener('message', receive);
      closeSignIn = close;
    });
  },
  endSignIn: () => closeSignIn?.(),
};
