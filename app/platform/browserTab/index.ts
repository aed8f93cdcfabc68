import { openPageDialog } from '../browser/openPageDialog';
import { links } from '../links';
import type { BrowserTab } from './types';

let closeSignIn: (() => void) | undefined;

export const browserTab: BrowserTab = {
  // The page lies in a browser that runs already.
  warmUp: async () => undefined,
  async open(url) {
    window.open(url, '_blank', 'noopener,noreferrer');
  },
  /** A page can't follow a link into the app here: it is framed, and posts the link as `{ link }`. */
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
