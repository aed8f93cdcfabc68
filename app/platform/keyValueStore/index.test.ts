import { credentials } from 'app/platform/credentials';
import { keyValueStore } from 'app/platform/keyValueStore';

test('stores texts by key until they are removed, separate from credentials', async () => {
  await keyValueStore.set('persist:root', '{}');
  await keyValueStore.set('vault', '');
  await credentials.set('wallet-password', { account: 'wallet-password', text: 'secret' });
  expect(await keyValueStore.get('vault')).toBe('');
  expect(await keyValueStore.keys()).toEqual(['persist:root', 'vault']);

  await keyValueStore.remove('vault');
  expect(await keyValueStore.get('vault')).toBeUndefined();
  expect(await keyValueStore.keys()).toEqual(['persist:root']);
});
