import { randomUUID } from 'app/platform/random/randomUUID';
import type { PageMessage, WebViewHandle } from 'app/platform/webView/types';
import { type RefObject, useRef } from 'react';
import { shouldLoad } from './shouldLoad';

/** Decides which links a page may open. */
export function usePageLinks(view: RefObject<WebViewHandle | null>) {
  const question = useRef<{ word: string; answer: (page: string) => void }>(undefined);

  /**
   * Asks the displayed page for its origin. A web view only knows the URL that it has requested and the one that has
   * loaded last: with a load that never ends, a page could pass for another.
   */
  const readOrigin = () =>
    new Promise<string>(answer => {
      const word = randomUUID();
      question.current = { word, answer };
      // `isUnconfirmed` is true in a page that has just replaced the one with the link. It mustn't answer.
      view.current?.injectJavaScript(
        `if (!window.isUnconfirmed) window.ReactNativeWebView?.postMessage("${word}");true;`,
      );
    });

  return {
    shouldLoad: (url: string, isTopFrame?: boolean) => shouldLoad(url, readOrigin, isTopFrame),
    /** Returns whether the message was the page's answer to `readOrigin`. */
    hearPage({ url, data }: PageMessage): boolean {
      if (data !== question.current?.word) return false;
      question.current.answer(new URL(url).origin);
      return true;
    },
  };
}
