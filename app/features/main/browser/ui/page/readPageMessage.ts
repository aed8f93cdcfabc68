import type { PageMessage } from 'app/platform/webView/types';
import { $webCoreMessage, type WebCoreMessage } from '../../rules/pageMessages';

/** What a page asks or tells. Whoever gives another origin than the page's doesn't speak for the page. */
export function readPageMessage({ url, data }: PageMessage): WebCoreMessage | undefined {
  try {
    const message = $webCoreMessage.parse(JSON.parse(data));
    return message.origin === new URL(url).origin ? message : undefined;
  } catch (error) {
    Log.error('[WebCore] onMessage() | error: ', error);
    return undefined;
  }
}
