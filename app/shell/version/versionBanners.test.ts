import { openTestStore } from 'app/shell/store/openTestStore';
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
const outdated = { outdatedVersions: ['v1.0.0'], latestVersion: 'v2.0.0' };
const banners = { 'v1.0.0': toBanner('old'), 'v2.0.0': toBanner('new') };

const sandbox = provideSandbox();

async function load() {
  const { store } = await openTestStore();
  const [forced, introduced] = [
    await store.dispatch(getLatestVersionBanner()).unwrap(),
    await store.dispatch(getCurrentVersionBanner()).unwrap(),
  ];
  return { forced: forced?.banner?.id, introduced: introduced?.banner.id };
}

test.each([
  ['a version that must be updated', { ...outdated, banners }, 'new', 'old'],
  ['one that may stay', { latestVersion: 'v2.0.0', banners }, undefined, 'old'],
  ['one without any news', outdated, undefined, undefined],
])('%s', async (_what, settings, forced, introduced) => {
  await sandbox.changeSettings(settings);
  expect(await load()).toEqual({ forced, introduced });
});

test('a server error doesn’t force an update', async () => {
  await sandbox.changeSettings({ ...outdated, banners });
  await sandbox.addFault('/manager/manager/v3/public/app-versions', { status: 500 });
  expect(await load()).toEqual({ forced: undefined, introduced: 'old' });
});
