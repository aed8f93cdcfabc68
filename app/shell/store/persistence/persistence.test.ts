/*
 * Tests saving and restoring through whole stores that run on a simulated device. A test typically
 * prepares the device's entries, opens a store, dispatches changes and awaits `save`, then looks
 * at the raw entries or opens a second store on the same device, which stands for the next start
 * of the app. The device can also be full, slow or unreadable, to show that failures lose as
 * little as possible.
 */
import { waitFor } from '@testing-library/react-native';
import { setLocalVersion } from 'app/connections/walletConnect/walletConnectSlice';
import { setShowBalance } from 'app/core/settings/settingsSlice';
import { appUnlocked, walletReset } from 'app/core/store/walletEvents';
import { whenIdle } from 'app/design-system/time/waiting';
import { setRuinExchangeRates } from 'app/features/main/settings/state/internalSettingsSlice';
import { appState } from 'app/platform/appState';
import { DeviceMemory, openTestStore, toEntry } from 'app/shell/store/testing/openTestStore';
import { isMoveOver, recordMove } from 'app/wallets/legacy/detectLegacyWallet';
import { walletStore } from 'app/wallets/secrets/BaseKeychainStore';
import { biometricPasswordStore, noAuthenStore } from 'app/wallets/secrets/pinStores';
import { setSSOResponseUrl } from 'app/wallets/state/authSlice';
import { resetWallet } from 'app/wallets/state/removeWallets';
import { selectHasWallet } from 'app/wallets/state/selectWallets';
import { addWallet, setMigratedFromLegacy } from 'app/wallets/state/walletSlice';
import type { WalletAccount } from 'app/wallets/walletRecords';

/**
 * The digit makes both the address and the nickname, so `account('a')` differs from `account('b')`
 * in these two fields only.
 */
const account = (digit: string): WalletAccount => ({
  index: 0,
  address: `0x${digit.repeat(40)}`,
  type: 'seed_phrase',
  walletId: 'wallet',
  hdPath: "m/44'/60'/0'/0/0",
  nickname: `Account ${digit}`,
});

/**
 * Builds the `ids` and `entities` form in which the slice keeps accounts. The address is the id,
 * so two records with the same digit would share one entity.
 */
const accounts = (...records: WalletAccount[]) => ({
  ids: records.map(({ address }) => address),
  entities: Object.fromEntries(records.map(record => [record.address, record])),
});

const version = (number: number) => ({ version: number, rehydrated: true });

/**
 * Copies are named after their entry, followed by a colon and more text. The colon in the prefix
 * keeps the entry itself out of the result.
 */
const copiesOf = (device: DeviceMemory, key: string) =>
  [...device.texts].filter(([name]) => name.startsWith(`${key}:`)).map(([, text]) => text);

test('each entry stores only its own fields', async () => {
  const { store, device, save } = await openTestStore();
  store.dispatch(addWallet({ wallet: { ...account('a'), id: 'w', addresses: [] }, accounts: [] }));
  // The auth slice is part of the root entry, but this field must stay in memory. The last check
  // searches the texts of all entries for the token.
  store.dispatch(setSSOResponseUrl('ravuvedazavar://sign-in?token=secret'));
  await save();
  const kept = [...device.texts.keys()].map(key => [
    key.replace('persist:', ''),
    Object.keys(device.readEntry(key))
      .filter(field => field !== '_persist')
      .sort()
      .join(' '),
  ]);
  // Compares the complete lists, so a newly persisted field or entry fails here until it is added.
  // This makes storing more data a deliberate step.
  expect(Object.fromEntries(kept)).toEqual({
    root: 'auth calendar chainConfigs devSettings introduction localActivities notifications settings wallet',
    transfer: 'recentRecipient',
    wallet: 'accounts cloudSyncActivities migratedFromLegacy wallets',
    walletConnect: 'localVersion pairings',
    internalSettings: 'kestrelOnlyNoticeMode ruinExchangeRates',
    user: '',
    dailyCheckIn: '',
    browser: 'bookmarks histories isSignOutDue metadata tabList',
    discovery: 'productDetails',
    portfolio:
      'complexMigrated customCollections customTokens ignoreCollections ignoreTokens tokenColors',
    dex: 'userConfigs',
  });
  expect([...device.texts.values()].join()).not.toContain('secret');
});

test('a change is written as soon as the app goes to the background', async () => {
  // The spy must exist before the store opens, because it collects the listeners that the store
  // subscribes.
  const subscribe = jest.spyOn(appState, 'subscribe');
  const { store, device } = await openTestStore();
  store.dispatch(setShowBalance(false));
  for (const [tell] of subscribe.mock.calls) tell('background');
  // Nothing is awaited after the change, so the text must reach the device before the listeners
  // return. A write that waits for a timer would be too late.
  expect(device.readEntry('persist:root').settings).toMatchObject({ showBalance: false });
});

describe('a write that a full device has refused', () => {
  // Leaves two changes refused, in two different entries, and then makes room again. Nothing is
  // retried by that alone: the caller picks `writeAnother` or `leave` to trigger it.
  const changeOnFullDevice = async () => {
    const subscribe = jest.spyOn(appState, 'subscribe');
    jest.spyOn(console, 'error').mockImplementation();
    const { store, device, save } = await openTestStore();
    // Writes the entries while there is still room, so that the device holds the old values when
    // the two changes are refused.
    await save();
    device.room = 0;
    store.dispatch(setShowBalance(false));
    store.dispatch(setRuinExchangeRates(true));
    await save();
    device.room = Number.POSITIVE_INFINITY;
    // Changes a third entry. Its successful write ends with `writeRefused`, which repeats the two
    // others.
    const writeAnother = () => {
      store.dispatch(setLocalVersion(1));
      return save();
    };
    // Uses the other trigger: a status other than `active` calls `writeRefused` directly, without
    // a change to any entry.
    const leave = () => subscribe.mock.calls.forEach(([tell]) => void tell('background'));
    return { store, device, writeAnother, leave };
  };

  test.each(['writeAnother', 'leave'] as const)('is retried once there is space: %s', async way => {
    const { device, ...ways } = await changeOnFullDevice();
    await ways[way]();
    const { store } = await openTestStore(device);
    expect(store.getState().settings.showBalance).toBe(false);
    expect(store.getState().internalSettings.ruinExchangeRates).toBe(true);
  });

  test('overwrites nothing newer, and is dropped after a reset', async () => {
    const { store, device, writeAnother } = await changeOnFullDevice();
    store.dispatch(setShowBalance(true));
    // The reset empties the list of unwritten texts before the next save. So that save finds no
    // old text to retry: the root entry gets the newer `true`, and the other entry isn't set to
    // the refused `true`.
    store.dispatch(walletReset());
    await writeAnother();
    expect(device.readEntry('persist:root').settings).toMatchObject({ showBalance: true });
    expect(device.readEntry('persist:internalSettings')).toMatchObject({
      ruinExchangeRates: false,
    });
  });

  test('keeps the migration of an older install from being complete', async () => {
    jest.spyOn(console, 'error').mockImplementation();
    const { store, device, save } = await openTestStore();
    // Puts the device in the state of an install whose migration has started but isn't complete.
    await recordMove(device, 'begun');
    await save();
    // The wallet entry must not fit. Then `writeRefused` rejects, and the saga leaves before it
    // records the end of the migration.
    device.room = 10;
    store.dispatch(setMigratedFromLegacy(true));
    store.dispatch(appUnlocked());
    await save();
    // Lets the saga finish first. Without this, the check could pass just because the saga hasn't
    // got that far.
    await whenIdle();
    expect(await isMoveOver(device)).toBe(false);

    device.room = Number.POSITIVE_INFINITY;
    // The wallet slice hasn't changed since, so this depends on the refused text being repeated.
    // Only after that is the migration recorded as over.
    store.dispatch(appUnlocked());
    await waitFor(async () => expect(await isMoveOver(device)).toBe(true));
    expect(device.readEntry('persist:wallet')).toMatchObject({ migratedFromLegacy: true });
  });
});

test('a slice of the root entry is merged field by field, so that new fields have their initial values', async () => {
  const { store } = await openTestStore(
    new DeviceMemory({
      'persist:root': {
        settings: { showBalance: false },
        auth: { ssoResponseUrl: 'old', isBiometricEnabled: true },
        _persist: version(2),
      },
    }),
  );
  const { settings, auth } = store.getState();
  expect(settings).toMatchObject({ showBalance: false, excludeUnverifiedAssets: true });
  expect(auth).toMatchObject({ isBiometricEnabled: true, appLockEnabled: true });
  // The field isn't persisted, so a value left in an older entry is ignored when restoring.
  expect(auth.ssoResponseUrl).toBeUndefined();
});

describe('the list of accounts', () => {
  test.each(['persist:root', 'persist:wallet'])(
    'comes from its own entry, also when %s is read last',
    async slow => {
      // The two entries disagree on purpose: the root entry lists account a, and the wallet entry
      // lists b and c. The wallet entry has to win in either order of reading.
      const device = new DeviceMemory({
        'persist:root': { wallet: { accounts: accounts(account('a')) }, _persist: version(2) },
        'persist:wallet': { accounts: accounts(account('b'), account('c')) },
      });
      device.slow.add(slow);
      const { store, save } = await openTestStore(device);
      expect(store.getState().wallet.accounts.ids).toEqual([
        account('b').address,
        account('c').address,
      ]);
      expect(store.getState().auth.currentAccount).toEqual(account('b'));
      await save();
      // Looks at the device too, because the list of the root entry could still overwrite the
      // right one when saving.
      expect(device.readEntry('persist:wallet').accounts).toMatchObject({ ids: { length: 2 } });
    },
  );

  test('survives a half-written copy, in memory and on the device', async () => {
    const device = new DeviceMemory({
      'persist:root': { wallet: { accounts: accounts(account('a')) }, _persist: version(2) },
    });
    // The text breaks off inside the accounts, so it can't be parsed, and the list has to come
    // from the root entry.
    device.texts.set('persist:wallet', '{"accounts":"{\\"ids');
    const { save } = await openTestStore(device);
    await save();
    // Now the account can come only from the wallet entry, which proves that the save has repaired
    // it.
    device.texts.delete('persist:root');
    const { store } = await openTestStore(device);
    expect(store.getState().auth.currentAccount).toEqual(account('a'));
  });

  // With the list lost, the lock is derived from where a password is found: the biometric store
  // turns biometrics on, the store for no lock turns the app lock off, and neither means a PIN.
  test.each([
    ['a PIN', undefined, { isBiometricEnabled: false, appLockEnabled: true }],
    ['biometrics', biometricPasswordStore, { isBiometricEnabled: true, appLockEnabled: true }],
    ['no lock', noAuthenStore, { isBiometricEnabled: false, appLockEnabled: false }],
  ])('hides neither the wallet nor its lock if it is lost: with %s', async (_lock, place, auth) => {
    const device = new DeviceMemory();
    expect(selectHasWallet((await openTestStore(device)).store.getState())).toBe(false);
    // Only the keys exist now; the device has no account list that mentions them.
    await walletStore.set('wallet', 'its keys');
    await place?.set('735124');
    const { store } = await openTestStore(device);
    expect(selectHasWallet(store.getState())).toBe(true);
    expect(store.getState().auth).toMatchObject(auth);

    await store.dispatch(resetWallet()).unwrap();
    expect(selectHasWallet(store.getState())).toBe(false);
    // A new start finds no wallet either, so the reset must have removed the keys and not just the
    // state.
    expect(selectHasWallet((await openTestStore(device)).store.getState())).toBe(false);
  });
});

describe('an entry that can’t be used as it is', () => {
  const settings = { showBalance: false, hideTinyAmount: true };
  const calendar = { dismissedForeverInSections: ['home'] };

  // Each slice is a JSON text inside the JSON of the entry, so damage can be contained. An entry
  // cut after 60 characters loses everything: `showBalance` returns to its initial `true`, and the
  // sections are empty. If only the settings are damaged, the calendar keeps `home`.
  test.each([
    ['a half-written entry', toEntry({ settings, calendar }).slice(0, 60), true, []],
    [
      'a slice of invalid JSON',
      JSON.stringify({ settings: '{"sho', calendar: JSON.stringify(calendar) }),
      true,
      ['home'],
    ],
    ['a slice of the wrong type', toEntry({ settings: 'text', calendar }), true, ['home']],
    [
      'a field of the wrong type',
      toEntry({ settings: { ...settings, showBalance: 'no' }, calendar }),
      true,
      ['home'],
    ],
  ])(
    'loses only the damaged part, and is copied first: %s',
    async (_why, text, showBalance, sections) => {
      const device = new DeviceMemory();
      device.texts.set('persist:root', text);
      const { store, save } = await openTestStore(device);
      expect(store.getState().settings.showBalance).toBe(showBalance);
      expect(store.getState().calendar.dismissedForeverInSections).toEqual(sections);
      await save();
      // The copy is the exact former text, and there is just one. The entry itself then holds the
      // repaired state.
      expect(copiesOf(device, 'persist:root')).toEqual([text]);
      expect(device.readEntry('persist:root').settings).toMatchObject({ showBalance });
    },
  );

  // Version 2 is the current one, so the first case fails only because reading does, and the
  // second only because of its number.
  test.each([
    ['could not be read', 2, true],
    ['is of a later version', 3, false],
  ])('is neither used nor overwritten when it %s', async (_why, number, isUnreadable) => {
    const device = new DeviceMemory({ 'persist:root': { settings, _persist: version(number) } });
    const text = device.texts.get('persist:root');
    if (isUnreadable) device.unreadable.add('persist:root');
    const { store, save } = await openTestStore(device);
    // The stored value is `true`, so `false` shows that the entry wasn't used.
    expect(store.getState().settings.hideTinyAmount).toBe(false);
    // Without a change there might be nothing to write, and the unchanged text would prove little.
    store.dispatch(setShowBalance(false));
    await save();
    expect(device.texts.get('persist:root')).toBe(text);
  });
});

describe('active networks of the former version', () => {
  const migrate = async (root: Record<string, unknown>) => {
    const { store } = await openTestStore(new DeviceMemory({ 'persist:root': root }));
    return store.getState();
  };

  // Chain ids turn from numbers into config ids, which are texts. Kestrel, 2020, is put first if
  // it is absent, so `[1]` becomes `2020, 1`, but it keeps its place in `[56, 2020, 1]`.
  test.each([
    ['known ones stay in their order', [56, 2020, 1], ['56', '2020', '1']],
    ['unknown ones are removed', [2020, 999], ['2020']],
    ['Kestrel always stays', [1], ['2020', '1']],
    ['the list never ends up empty', [], ['2020']],
  ])('are migrated to the chain configs: %s', async (_why, activeNetworks, expected) => {
    const { chainConfigs, settings } = await migrate({
      settings: { activeNetworks, showBalance: false },
      _persist: version(1),
    });
    expect(chainConfigs.activeChainConfigIds).toEqual(expected);
    expect(settings).not.toHaveProperty('activeNetworks');
    expect(settings.showBalance).toBe(false);
  });

  test('are ignored in an entry of this version', async () => {
    const chainConfigs = { activeChainConfigIds: ['2020', '56'] };
    // If this were migrated again, the result would be `2020, 1`, and the user's 56 would be lost.
    const settings = { activeNetworks: [1] };
    const state = await migrate({ settings, chainConfigs, _persist: version(2) });
    expect(state.chainConfigs.activeChainConfigIds).toEqual(['2020', '56']);
  });
});
