import { DeviceMemory, openTestStore } from 'app/shell/store/testing/openTestStore';

const collect = (...records: [id: string, record: unknown][]) => ({
  ids: records.map(([id]) => id),
  entities: Object.fromEntries(records),
});
const site = {
  id: 'a',
  url: 'https://a.example',
  hostName: 'a.example',
  createdAt: 1,
  updatedAt: 1,
};
const tab = { tabId: 'a', createdAt: 1, initialUri: 'https://a.example' };

test("only a damaged record itself is dropped, and a name that isn't text is removed from its record", async () => {
  const device = new DeviceMemory({
    'persist:browser': {
      tabList: collect(['a', tab], ['b', { ...tab, initialUri: 7 }]),
      metadata: collect(['a', { ...site, name: { a: 1 }, logoUrl: 'https://a.example/a.png' }]),
      histories: collect(['0xa', { account: '0xa', data: [5, site] }], ['0xb', { account: '0xb' }]),
    },
  });
  const { store } = await openTestStore(device);
  expect(store.getState().browser).toMatchObject({
    tabList: collect(['a', tab]),
    metadata: collect(['a', { ...site, logoUrl: 'https://a.example/a.png' }]),
    histories: collect(['0xa', { account: '0xa', data: [site] }]),
  });
});
