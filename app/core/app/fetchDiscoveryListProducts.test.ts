/*
 * Runs the thunk with a store against the sandbox server, and adds faults to the server's answers
 * to see which dApps remain.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { selectAllDApps } from './appSlice';
import { fetchDiscoveryListProducts } from './fetchDiscoveryListProducts';

const sandbox = provideSandbox();
const PRODUCTS = '/manager/discovery-center/public/products';

test('each run fetches the dApps again, and a failed run keeps the old ones', async () => {
  const logged = jest.spyOn(Log, 'error').mockImplementation();
  const { store } = await openTestStore();
  const load = async () => {
    await store.dispatch(fetchDiscoveryListProducts()).unwrap();
    return selectAllDApps(store.getState().app.quickAccessDApps);
  };

  const dApps = await load();
  const garden = `${sandbox.url.replace('localhost', 'garden.localhost')}/`;
  expect(dApps[0]).toEqual({
    id: 'garden',
    title: 'Garden Exchange',
    url: garden,
    icon: `${garden}icon.svg`,
    categories: ['dapp'],
    description: '',
  });

  // The thunk catches the error and returns false, so `unwrap` doesn't throw. The log entry is
  // what shows that the request failed.
  await sandbox.addFault(PRODUCTS, { status: 503, times: 1 });
  expect(await load()).toEqual(dApps);
  expect(logged).toHaveBeenCalledTimes(1);

  // A product without a launch URL is left out, and the others still load. The shorter list also
  // proves that the answer was fetched anew and didn't come from the cache.
  await sandbox.addFault(PRODUCTS, { remove: ['/result/items/0/launch_url'] });
  expect(await load()).toEqual(dApps.slice(1));
});
