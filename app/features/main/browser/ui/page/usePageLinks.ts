import { randomUUID } from 'app/platform/random/randomUUID';
import type { PageMessage, WebViewHandle } from 'app/platform/webView/types';
import { type RefObject, useRef } from 'react';
import { shouldLoad } from './shouldLoad';

/** Judges where a web view's page leads. */
export function usePageLinks(view: RefObject<WebViewHandle | null>) {
  const question = useRef<{ word: string; answer: (page: string) => void }>(undefined);

  /**
   * Gives the origin of the page that is shown, by its own word. A web view only knows what it has asked for and
   * what was loaded last: with a load that never ends a page could pass for another.
   */
  const askPage = () =>
    new Promise<string>(answer => {
      const word = randomUUID();
      question.current = { word, answer };
      // The next page mustn't answer for the one that has the link.
      view.current?.injectJavaScript(
        `if (!window.isUnheard) window.ReactNativeWebView?.postMessage("${word}");true;`,
      );
    });

  return {
    shouldLoad: (url: string, isTopFrame?: boolean) => shouldLoad(url, askPage, isTopFrame),
    /** Whether a message was the page's answer. */
    hearPage({ url, data }: PageMessage): boolean {
      if (data !== question.current?.word) return false;
      question.current.answer(new URL(url).origin);
      return true;
    },
  };
}
