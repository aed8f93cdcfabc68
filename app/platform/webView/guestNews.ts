import { z } from 'zod';

const place = {
  url: z.string(),
  title: z.string(),
  canGoBack: z.boolean(),
  canGoForward: z.boolean(),
  loading: z.boolean(),
};

/**
 * The messages of a "guest" to the wallet. A guest is a page that the browser version of the wallet shows in a frame,
 * and that reports its state by itself, like the pages of the sandbox. Of other pages, the wallet learns nothing:
 * browsers keep it from looking into another site's frame.
 */
export const $guestNews = z.discriminatedUnion('webView', [
  z.object({ webView: z.literal(['loadStart', 'loadEnd', 'navigation']), ...place }),
  // The page has something to show, though it may still load for long.
  z.object({ webView: z.literal('drawn') }),
  z.object({ webView: z.literal('message'), data: z.string() }),
  // The user has pressed a link. The page follows it only if the wallet sends `follow`.
  z.object({ webView: z.literal('request'), url: z.string() }),
  z.object({ webView: z.literal('scroll'), y: z.number() }),
  z.object({
    webView: z.literal('picture'),
    source: z.string().startsWith('data:image/png;base64,'),
  }),
]);
export type GuestNews = z.output<typeof $guestNews>;

/** A command of the wallet to the page that it shows in a frame. Pages of the sandbox follow it, others ignore it. */
export interface GuestOrder {
  /** A script to run. */
  run?: string;
  /** The URL of a "request" that the page may follow. */
  follow?: string;
  /** Requests a screenshot of this width, in px. */
  picture?: number;
}
