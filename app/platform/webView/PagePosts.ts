import { randomUUID } from '../random/randomUUID';
import { isValidHttpUrl } from './isValidHttpUrl';

/**
 * A script that lets a page post texts to the wallet. It runs in the main frame of each page, maybe more than once.
 *
 * Phones also pass on the messages of frames inside the page, without saying which frame sent them. So a page first
 * posts only the number of a text. It posts the text itself when the wallet requests it from the main frame.
 */
export const PAGE_CHANNEL = `(() => {
  const { ReactNativeWebView: phone, origin } = window;
  if (!phone || window.handOverPost) return;
  const posts = {};
  let last = 0;
  const postMessage = text => {
    last += 1;
    posts[last] = String(text);
    phone.postMessage(String(last));
  };
  const handOverPost = (number, word) => {
    window.isUnconfirmed = false;
    // A page in a sandbox doesn't belong to the site of its URL.
    if (number in posts && origin === location.origin) phone.postMessage(word + posts[number]);
    delete posts[number];
  };
  // Frozen, because iPhones restore their own function when a page rewrites its document.
  window.ReactNativeWebView = Object.freeze({ postMessage });
  Object.defineProperty(window, 'handOverPost', { value: handOverPost });
  // Until the wallet has answered, its scripts may be meant for the previous page. That page may even keep the wallet
  // busy on purpose.
  window.isUnconfirmed = true;
  // This page's first answer makes the tokens of earlier pages void.
  postMessage('');
})();`;

const WORD_LENGTH = 36;

/** Separates the messages of a page itself from those of other frames in its web view. */
export class PagePosts {
  /**
   * The origin of each page from which a text was requested, by the one-time token that must come with the text. Oldest
   * first.
   */
  readonly #asked = new Map<string, string>();
  readonly #run: (script: string) => void;

  /** `run` runs a script in the main frame of the page that is shown, and nowhere else. */
  constructor(run: (script: string) => void) {
    this.#run = run;
  }

  /** Handles a message from the web view. Returns a text only if it came with a valid token. */
  handleMessage({ url, data }: { url: string; data: string }): string | undefined {
    // On Android, `data` is missing if a frame posts bytes.
    if (!data || !isValidHttpUrl(url)) return undefined;
    const { origin } = new URL(url);
    if (/^\d{1,9}$/.test(data)) {
      const word = randomUUID();
      this.#asked.set(word, origin);
      // The request must not reach another page that has loaded meanwhile. A page can't fake its `location`.
      const isAsked = `location.origin === ${JSON.stringify(origin)}`;
      this.#run(`if (${isAsked}) window.handOverPost?.(${data}, "${word}"); true;`);
      return undefined;
    }
    const word = data.slice(0, WORD_LENGTH);
    if (this.#asked.get(word) !== origin) return undefined;
    // Texts arrive in the order of the requests, so earlier tokens are void. Otherwise a page could keep its token, and
    // use it from a frame in the next page.
    for (const earlier of this.#asked.keys()) {
      this.#asked.delete(earlier);
      if (earlier === word) break;
    }
    return data.slice(WORD_LENGTH);
  }
}
