/*
 * Runs the two banner requests against a sandbox server with a fresh store per test, and compares
 * the IDs of the banners found. The settings decide which versions are outdated and which have a
 * banner. In the expected values, `old` belongs to v1.0.0 and `new` to v2.0.0.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { getCurrentVersionBanner, getLatestVersionBanner } from './versionBanners';

const toBanner = (id: string) => ({
  id,
  title: '',
  description: '',
  banner_url: '',
  cta_label: '',
  redirect_url: '',
  feature_headlines: [],
});
/**
 * Makes v1.0.0 outdated, so that an update is mandatory. It has no banners of its own.
 */
const outdated = { outdatedVersions: ['v1.0.0'], latestVersion: 'v2.0.0' };
const banners = { 'v1.0.0': toBanner('old'), 'v2.0.0': toBanner('new') };

const sandbox = provideSandbox();

async function load() {
  const { store } = await openTestStore();
  // The requests run one after the other, in the order of the names on the left.
  const [forced, introduced] = [
    await store.dispatch(getLatestVersionBanner()).unwrap(),
    await store.dispatch(getCurrentVersionBanner()).unwrap(),
  ];
  // No news and news without a banner both become `undefined` here, so the tests don't tell them
  // apart.
  return { forced: forced?.banner?.id, introduced: introduced?.banner.id };
}

test.each([
  [
    'loads the banners of both versions if the update is mandatory',
    { ...outdated, banners },
    'new',
    'old',
  ],
  [
    'loads only the installed version’s banner if the update is optional',
    { latestVersion: 'v2.0.0', banners },
    undefined,
    'old',
  ],
  ['loads no banner if the server has none', outdated, undefined, undefined],
])('%s', async (_what, settings, forced, introduced) => {
  await sandbox.changeSettings(settings);
  expect(await load()).toEqual({ forced, introduced });
});

test('a server error doesn’t force an update', async () => {
  // With these settings alone, the first case above expects `new`, so only the fault can account
  // for the missing banner.
  await sandbox.changeSettings({ ...outdated, banners });
  await sandbox.addFault('/manager/manager/v3/public/app-versions', { status: 500 });
  expect(await load()).toEqual({ forced: undefined, introduced: 'old' });
});
