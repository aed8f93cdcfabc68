import { randomUUID } from '../random/randomUUID';
import { isValidHttpUrl } from './isValidHttpUrl';

/**
 * Runs in the main frame of each page, maybe more than once. Phones hand on what frames post, too, without saying
 * whose it is. So a page only tells the number of a text, and gives the text when it is asked for it.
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
    window.isUnheard = false;
    // A page in a sandbox has no part in the site that its address names.
    if (number in posts && origin === location.origin) phone.postMessage(word + posts[number]);
    delete posts[number];
  };
  // Frozen, since iPhones put back their own function when a page writes itself anew.
  window.ReactNativeWebView = Object.freeze({ postMessage });
  Object.defineProperty(window, 'handOverPost', { value: handOverPost });
  // A busy wallet may still mean the page before, which may even keep it busy on purpose.
  window.isUnheard = true;
  // Its first answer makes void the words that the pages before it were given.
  postMessage('');
})();`;

const WORD_LENGTH = 36;

/** Tells what a page itself posts from what others do in its web view. */
export class PagePosts {
  /** The origins of the pages that were asked, by the word that each has got for its answer. The first one first. */
  readonly #asked = new Map<string, string>();
  readonly #run: (script: string) => void;

  /** `run` reaches the main frame of the page that is shown, and no other. */
  constructor(run: (script: string) => void) {
    this.#run = run;
  }

  /** The text that a page has posted, once it has handed it over. */
  hear({ url, data }: { url: string; data: string }): string | undefined {
    // Android has no text for bytes, which every frame may post.
    if (!data || !isValidHttpUrl(url)) return undefined;
    const { origin } = new URL(url);
    if (/^\d{1,9}$/.test(data)) {
      const word = randomUUID();
      this.#asked.set(word, origin);
      // No page can put anything in place of `location`.
      const isAsked = `location.origin === ${JSON.stringify(origin)}`;
      this.#run(`if (${isAsked}) window.handOverPost?.(${data}, "${word}"); true;`);
      return undefined;
    }
    const word = data.slice(0, WORD_LENGTH);
    if (this.#asked.get(word) !== origin) return undefined;
    // Answers come in order. Who has kept a word can't use it from a frame in the next page.
    for (const earlier of this.#asked.keys()) {
      this.#asked.delete(earlier);
      if (earlier === word) break;
    }
    return data.slice(WORD_LENGTH);
  }
}
