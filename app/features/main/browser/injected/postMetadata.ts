import type { WalletPage } from './WalletPage';

/** Posts the page's title, URL and icon to the wallet. Like `installProvider`, this runs in the page. */
export function postMetadata(page: WalletPage): void {
  if (!page.document) return;
  const { location, document, origin } = page;
  let link = '';
  for (const element of document.querySelectorAll('link')) {
    if (/^(shortcut )?icon$/.test(element.getAttribute('rel') ?? '')) {
      link = element.getAttribute('href') ?? '';
    }
  }
  const icon =
    !link || link.startsWith('https') ? link : `${location.origin}/${link.replace(/^\//, '')}`;
  const payload = { name: document.title, url: location.href, icon: icon || undefined };
  page.ReactNativeWebView?.postMessage(
    JSON.stringify({ type: 'kestrel-wallet-get-metadata', payload, origin }),
  );
}
