import { viewShot } from 'app/platform/viewShot';
import type { WebViewHandle } from 'app/platform/webView/types';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { TAB_LIMIT_PER_ACCOUNT } from '../rules/tabs';
import { BrowserServices } from './BrowserServices';
import { tabHandleRegistry, viewShotRegistry } from './tabRegistries';

const capture = jest.spyOn(viewShot, 'capture');

async function openBrowser() {
  const { store } = await openTestStore();
  const getBrowser = () => store.getState().browser;
  const open = (url: string, options?: object) => {
    BrowserServices.openInNewTab(url, options);
    return getBrowser().activeTab ?? '';
  };
  const addresses = () =>
    getBrowser().tabList.ids.map(id => getBrowser().tabList.entities[id]?.initialUri);
  return { store, getBrowser, open, addresses };
}

beforeEach(() => {
  let time = 0;
  jest.spyOn(Date, 'now').mockImplementation(() => ++time);
  capture.mockReset().mockImplementation(async () => `file:///${capture.mock.calls.length}.png`);
});

test('at the limit, a new tab replaces the least recently active one, never the one in front', async () => {
  const { open, getBrowser, addresses } = await openBrowser();
  const tabs = Array.from({ length: TAB_LIMIT_PER_ACCOUNT }, (_, i) =>
    open(`https://${i}.example`),
  );
  new BrowserServices('', tabs[1] ?? '').maximize();
  new BrowserServices('', tabs[0] ?? '').maximize();
  BrowserServices.openInBackgroundTab('https://behind.example');
  expect(addresses()).toEqual([
    'https://behind.example',
    ...['4', '3', '1', '0'].map(name => `https://${name}.example`),
  ]);
  expect(getBrowser().activeTab).toBe(tabs[0]);
});

test('a URL that a tab already has opens in that tab, and an invalid URL opens nothing', async () => {
  const { open, getBrowser, addresses } = await openBrowser();
  const first = open('https://www.a.example/');
  open('https://b.example');
  BrowserServices.updateTab({ tabId: first, state: 'offloaded' });
  expect(open('https://a.example', { reactiveIfExist: true })).toBe(first);
  expect(getBrowser().tabList.entities[first]?.state).toBe('active');

  for (const url of ['a.example', 'javascript:alert(1)', 'file:///a/b.html']) {
    expect(open(url)).toBe(first);
  }
  expect(addresses()).toHaveLength(2);
  expect(getBrowser().activeTab).toBe(first);
});

test('a screenshot is reused until the page has scrolled down by 50 points', async () => {
  const { open } = await openBrowser();
  const tab = open('https://a.example');
  viewShotRegistry.set(tab, { current: null });
  const picture = (latestOffset?: number, mandatory?: boolean) =>
    BrowserServices.takeScreenShot(tab, { latestOffset, mandatory });

  expect(await picture(100)).toBe('file:///1.png');
  expect(await picture(149)).toBe('file:///1.png');
  expect(await picture(0)).toBe('file:///1.png');
  expect(await picture(150)).toBe('file:///2.png');
  expect(await picture(150, true)).toBe('file:///3.png');
  capture.mockRejectedValue(new Error('The view is gone'));
  expect(await picture(150, true)).toBeUndefined();
});

test('a late screenshot changes neither the tab in front nor a closed tab', async () => {
  const { open, getBrowser } = await openBrowser();
  const left = open('https://a.example');
  viewShotRegistry.set(left, { current: null });
  let finish = (_source: string) => {};
  capture.mockReturnValue(new Promise(resolve => (finish = resolve)));

  const goingHome = BrowserServices.setActiveTab(null);
  const next = open('https://b.example');
  BrowserServices.close(left);
  finish('file:///late.png');
  await goingHome;
  expect(getBrowser()).toMatchObject({ activeTab: next, screenShoot: { ids: [] } });

  await BrowserServices.setActiveTab(null);
  expect(getBrowser().activeTab).toBeNull();
});

test('a tab without a web view opens its new URL once it is shown', async () => {
  const { open, addresses } = await openBrowser();
  const tab = open('https://a.example');
  const services = new BrowserServices('', tab);
  services.navigate('https://b.example/"quoted"');
  expect(addresses()).toEqual(['https://b.example/"quoted"']);

  const load = jest.fn();
  tabHandleRegistry.set(tab, { load } as unknown as WebViewHandle);
  services.navigate('javascript:alert(1)');
  services.navigate('https://c.example/"quoted"');
  expect(load.mock.calls).toEqual([['https://c.example/"quoted"']]);
});
