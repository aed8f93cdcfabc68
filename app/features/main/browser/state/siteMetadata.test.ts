/*
 * Posts the metadata of several pages to a test store and reads it back through `getSiteMetadata`,
 * to pin down where a missing icon comes from.
 */
import { setQuickAccessDApps } from 'app/core/app/appSlice';
import { FAVICON_URL } from 'app/core/config/buildConfig';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { BrowserServices } from './BrowserServices';
import { getSiteMetadata } from './siteMetadata';

test('a page without an icon gets the one of its host, of a known dApp there, or of the icon service', async () => {
  const { store } = await openTestStore();
  const tell = (url: string, logoUrl?: string) =>
    BrowserServices.addOrUpdateMetadata({ id: url, url, logoUrl });
  const dapp = { id: '', title: '', categories: [], description: '' };
  store.dispatch(
    setQuickAccessDApps([{ ...dapp, url: 'https://dapp.example/start', icon: 'dapp.png' }]),
  );
  tell('https://own.example/', 'own.png');
  tell('https://own.example/page');
  tell('https://www.dapp.example/page');
  tell('https://other.example');

  const icon = (url: string) => getSiteMetadata(url)?.logoUrl;
  expect(icon('https://own.example')).toBe('own.png');
  expect(icon('https://own.example/page/')).toBe('own.png');
  expect(icon('https://dapp.example/page')).toBe('dapp.png');
  expect(icon('https://other.example')).toBe(
    `${FAVICON_URL}/s2/favicons?domain=other.example&sz=48`,
  );
  // No icon is made up for a URL without an entry.
  expect(getSiteMetadata('https://unknown.example')).toBeUndefined();
});
