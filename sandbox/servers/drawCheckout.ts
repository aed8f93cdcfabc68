import { escapeMarkup, toDocument } from './pages.ts';

interface Checkout {
  shop: string;
  /** What is sold, to whom and for how much: a line each. */
  lines: readonly string[];
  /** The page's buttons, such as "Pay" and "Cancel", and the URLs that they submit to. */
  actions: readonly { readonly name: string; readonly url: string }[];
}

/** The payment page of a shop. */
export function drawCheckout({ shop, lines, actions }: Checkout): string {
  const markup = `<style>
  body { font: 16px/1.5 system-ui; margin: 32px 20px; overflow-wrap: anywhere; }
  button { font: inherit; padding: 12px 24px; }
</style>
<h1>${escapeMarkup(shop)}</h1>
${lines.map(line => `<p>${escapeMarkup(line)}</p>`).join('\n')}
${actions
  .map(
    ({ name, url }) =>
      `<form method="post" action="${escapeMarkup(url)}"><button>${escapeMarkup(name)}</button></form>`,
  )
  .join('\n')}`;
  return toDocument(escapeMarkup(shop), '<link rel="icon" href="data:,">', markup);
}
