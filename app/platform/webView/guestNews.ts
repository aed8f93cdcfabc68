import { z } from 'zod';

const place = {
  url: z.string(),
  title: z.string(),
  canGoBack: z.boolean(),
  canGoForward: z.boolean(),
  loading: z.boolean(),
};

/**
 * What a page in a frame tells the wallet's browser build. No browser lets one site look into another's
 * frame, so only pages that were made for it tell anything: those of the sandbox.
 */
export const $guestNews = z.discriminatedUnion('webView', [
  z.object({ webView: z.literal(['loadStart', 'loadEnd', 'navigation']), ...place }),
  // There is something to see, though the page may still load for long.
  z.object({ webView: z.literal('drawn') }),
  z.object({ webView: z.literal('message'), data: z.string() }),
  // A link was pressed. The page stays where it is unless it is told to follow it.
  z.object({ webView: z.literal('request'), url: z.string() }),
  z.object({ webView: z.literal('scroll'), y: z.number() }),
  z.object({
    webView: z.literal('picture'),
    source: z.string().startsWith('data:image/png;base64,'),
  }),
]);
export type GuestNews = z.output<typeof $guestNews>;

/** What the wallet has such a page do. */
export interface GuestOrder {
  /** A script. */
  run?: string;
  /** The link that the page has asked about. */
  follow?: string;
  /** A picture of what it shows, so many points wide. */
  picture?: number;
}
