/*
 * Runs config plugins one at a time, without a whole prebuild, and checks the text or objects that
 * they produce. `plugIn` calls a plugin on a minimal config, `change` then runs one of the mods it
 * registered, and `write` builds on `change` for plugins that write files by themselves. The input
 * is a file from Expo's template, a small manifest object or the source of an installed package.
 * Writing is mocked, so a changed source exists only as an argument of the mock. Nothing is
 * compiled: the checks compare strings and their order.
 */
import { execFileSync } from 'node:child_process';
import { readFileSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import type { ConfigPlugin, ExportedConfig, Mod } from 'expo/config-plugins';
import { expo } from '../../app.json';
import { requirePackageCode } from './requirePackageCode.cjs';

// Some plugins write files directly, also in node_modules.
jest.mock('node:fs', () => {
  // Jest lifts this mock above the imports, so the factory has to load the real module itself.
  // Reads still reach the disk, but a test can queue other contents for single reads. Writes and
  // new folders go nowhere, so a test run leaves `node_modules` as it is.
  const actual = jest.requireActual<typeof import('node:fs')>('node:fs');
  return {
    ...actual,
    readFileSync: jest.fn(actual.readFileSync),
    mkdirSync: jest.fn(),
    writeFileSync: jest.fn(),
  };
});

const BUILD_GRADLE = 'android/app/build.gradle';
/**
 * `com/helloworld` is the package folder in the template. These tests read the template as packed,
 * before a prebuild renames it to the app's own package.
 */
const MAIN_ACTIVITY = 'android/app/src/main/java/com/helloworld/MainActivity.kt';
const MAIN_APPLICATION = 'android/app/src/main/java/com/helloworld/MainApplication.kt';

/** Reads a file of the native projects as it is before any plugin has changed it. */
const readTemplate = (file: string) =>
  execFileSync('tar', ['-xzOf', require.resolve('expo/template.tgz'), `package/${file}`], {
    encoding: 'utf8',
  });

/**
 * Only registers mods, under `mods.android` or `mods.ios`. None of them runs until `change` calls
 * it. The config has just a name and a slug, so any other property of the result comes from the
 * plugin.
 */
const plugIn = (name: string): ExportedConfig => {
  // A prebuild runs only the plugins that app.json lists.
  expect(expo.plugins).toContain(`./scripts/native/${name}.cjs`);
  // Later calls get the same cached module. A plugin must therefore read the environment when it
  // is called, not when it is loaded, or the tests that set variables would see old values.
  const plugin: ConfigPlugin = require(`./${name}.cjs`);
  return plugin({ name: 'Kestrel Wallet', slug: 'kestrel-wallet' });
};

/** Runs one plugin as a prebuild does. Returns the changed file. */
async function change<File>(
  name: string,
  mod: string,
  modResults: File,
  platforms: ('android' | 'ios')[] = ['android', 'ios'],
): Promise<File> {
  const config = plugIn(name);
  // If a plugin has a mod of the same name for both platforms, the later one replaces the earlier,
  // so iOS wins by default. For `dangerous` mods of such plugins, a test has to name the platform.
  const mods: Record<string, Mod<File>> = Object.assign(
    {},
    ...platforms.map(platform => config.mods?.[platform]),
  );
  const modRequest = { platformProjectRoot: '/android' };
  // Calls the mod directly, so `modResults` is exactly what the test passes in. The cast is needed
  // because the request has only the project's root, not the other fields of a real prebuild.
  const changed = await mods[mod]?.({ ...config, modRequest, modResults } as never);
  // Without this, a wrong mod name or platform would give `undefined` and fail later with a less
  // helpful message.
  if (!changed) throw new Error(`${name} changes nothing at "${mod}"`);
  return changed.modResults;
}

/** Returns what a plugin has written directly to a file. */
async function write(name: string, platform?: 'android' | 'ios'): Promise<string> {
  // Forgets the writes of earlier calls, so that the last call below belongs to this plugin.
  jest.mocked(writeFileSync).mockClear();
  // A `dangerous` mod gets no parsed file, hence `undefined`. Without a platform, the fourth
  // argument is also `undefined`, so `change` falls back to both.
  await change(name, 'dangerous', undefined, platform && [platform]);
  // The second argument of `writeFileSync` is the contents. If a plugin writes several times, only
  // the last write is returned.
  return String(jest.mocked(writeFileSync).mock.lastCall?.[1]);
}

test('KESTREL_BUILD_NUMBER numbers both apps, and a number that stores refuse throws', () => {
  process.env.KESTREL_BUILD_NUMBER = '57';
  expect(plugIn('withBuildNumber')).toMatchObject({
    ios: { buildNumber: '57' },
    android: { versionCode: 57 },
  });
  // Each value breaks another rule: `0` doesn't start with a digit from 1 to 9, `1.2` isn't whole,
  // and `202612241300` has only digits but is above 2,100,000,000.
  for (const refused of ['0', '1.2', '202612241300']) {
    process.env.KESTREL_BUILD_NUMBER = refused;
    expect(() => plugIn('withBuildNumber')).toThrow(refused);
  }
  // Deleted, not set to `undefined`, which Node would store as the text "undefined". Without the
  // variable, the plugin returns the config as it was.
  delete process.env.KESTREL_BUILD_NUMBER;
  expect(plugIn('withBuildNumber')).not.toHaveProperty('android');
});

test('links to the sites in the build keys open the app', () => {
  process.env.EXPO_PUBLIC_UNIVERSAL_LINK_PREFIX = 'https://kestrel.example';
  expect(plugIn('withUniversalLinks')).toMatchObject({
    ios: { associatedDomains: ['applinks:kestrel.example'] },
    android: { intentFilters: [{ data: [{ scheme: 'https', host: 'kestrel.example' }] }] },
  });
  delete process.env.EXPO_PUBLIC_UNIVERSAL_LINK_PREFIX;
});

test('Android releases are signed only with the key from the environment, debug builds with the debug key', async () => {
  const before = { contents: readTemplate(BUILD_GRADLE) };
  const { contents } = await change('withStoreKey', 'appBuildGradle', before);
  // Separates the build types at `release {` with exactly eight spaces before it. The part before
  // must still name the debug key, and the part after must not.
  const [debug, release] = contents.split(/\n {8}release \{/);
  expect(debug).toContain('signingConfig signingConfigs.debug');
  expect(release).toContain("if (System.getenv('KESTREL_KEYSTORE')) {");
  expect(release).not.toContain('signingConfigs.debug');
  // A prebuild may run again on an existing project.
  expect((await change('withStoreKey', 'appBuildGradle', { contents })).contents).toBe(contents);
});

test('Gradle makes a new bundle for each release, even if it sees no change', async () => {
  const before = { contents: readTemplate(BUILD_GRADLE) };
  const { contents } = await change('withFreshBundle', 'appBuildGradle', before);
  // The dot doesn't match a line break, so the filter by name and the rule must be on the same
  // line.
  expect(contents).toMatch(/startsWith\('createBundle'\).*upToDateWhen \{ false \}/);
  const plugin = path.dirname(require.resolve('@react-native/gradle-plugin/package.json'));
  const tasks =
    'react-native-gradle-plugin/src/main/kotlin/com/facebook/react/TaskConfiguration.kt';
  // The plugin finds its tasks only by the start of their names. If React Native renamed them, the
  // filter would match nothing and Gradle would report no error, so this looks for the name in the
  // installed source.
  expect(readFileSync(path.join(plugin, tasks), 'utf8')).toContain('tasks.register("createBundle');
  expect((await change('withFreshBundle', 'appBuildGradle', { contents })).contents).toBe(contents);
});

test.each([
  ['withFreshLinks', 'intent = android.content.Intent(this, javaClass)', 'fun onNewIntent'],
  ['withoutOverlays', 'window.setHideOverlayWindows(true)', 'fun dispatchTouchEvent'],
])('%s runs first in the activity and adds members to it', async (name, start, member) => {
  const before = { contents: readTemplate(MAIN_ACTIVITY) };
  const { contents } = await change(name, 'mainActivity', before);
  let rest = contents;
  // The order matters: each pass cuts off all that comes before the text it found, so the next
  // text must come later in the file. New members thus stand inside the class but before
  // `onCreate`, and the start code stands before `super.onCreate`.
  for (const next of ['class MainActivity', member, 'fun onCreate', start, 'super.onCreate']) {
    expect(rest).toContain(next);
    rest = rest.slice(rest.indexOf(next));
  }
});

test('Android gets time limits for connections before React Native is loaded', async () => {
  const before = { contents: readTemplate(MAIN_APPLICATION) };
  const { contents } = await change('withoutDeadConnections', 'mainApplication', before);
  // Takes the text between the head of `onCreate` and the loading of React Native. A factory that
  // is set after loading would be in the third part and fail the check.
  const [, start] = contents.split(/fun onCreate\(|loadReactNative\(this/);
  expect(start).toMatch(/setOkHttpClientFactory {[^}]*\.connectTimeout\([^}]*\.pingInterval\(/);
  // A prebuild may run again on an existing project.
  const again = await change('withoutDeadConnections', 'mainApplication', { contents });
  expect(again.contents).toBe(contents);
});

test('the app does not register for screenshots, so Android does not say that it detects them', async () => {
  const before = { contents: readTemplate(MAIN_ACTIVITY) };
  const { contents } = await change('withQuietScreenshots', 'mainActivity', before);
  expect(contents).toMatch(/class MainActivity[\s\S]*override fun registerScreenCaptureCallback\(/);
});

test('the app has the permission to hide overlays, without which Android would end it at its start', () => {
  const permissions = ['android.permission.HIDE_OVERLAY_WINDOWS'];
  // `toMatchObject` compares arrays as a whole, so the plugin may add this permission and no
  // other.
  expect(plugIn('withoutOverlays')).toMatchObject({ android: { permissions } });
});

test('phones without a camera can install the app', async () => {
  // The empty manifest has no `uses-feature` list, so the plugin has to create one.
  const { manifest } = await change('withOptionalCamera', 'manifest', { manifest: {} });
  expect(manifest).toEqual({
    'uses-feature': [
      { $: { 'android:name': 'android.hardware.camera', 'android:required': 'false' } },
      { $: { 'android:name': 'android.hardware.camera.autofocus', 'android:required': 'false' } },
    ],
  });
});

test("no other app can join the wallet's task", async () => {
  const activity = {
    $: { 'android:name': '.MainActivity' },
    'intent-filter': [{ action: [{ $: { 'android:name': 'android.intent.action.MAIN' } }] }],
  };
  const application = [{ $: { 'android:name': '.MainApplication' }, activity: [activity] }];
  // The plugin changes the manifest in place, so the test looks at its own `activity` object and
  // ignores the result.
  await change('withOwnTask', 'manifest', { manifest: { application } });
  expect(activity.$).toHaveProperty(['android:taskAffinity'], '');
});

test("each page of the system's browser opens anew on Android", async () => {
  const application = { $: { 'android:name': '.MainApplication' } };
  const project = { manifest: { application: [application] } };
  // Both runs get the same object. The second finds the entry of the first and must replace it, so
  // that the list still has one entry.
  for (const _prebuild of [1, 2]) await change('withFreshPages', 'manifest', project);
  expect(application).toHaveProperty('activity', [
    {
      $: {
        'android:name': 'expo.modules.webbrowser.BrowserProxyActivity',
        'android:documentLaunchMode': 'always',
        'android:launchMode': 'standard',
        'tools:replace': 'android:launchMode',
      },
    },
  ]);
});

test('Android does not mirror the English app for right-to-left languages', async () => {
  const application = {
    $: { 'android:name': '.MainApplication', 'android:supportsRtl': 'true', 'tools:replace': 'a' },
  };
  const project = { manifest: { application: [application] } };
  // The second run finds its own name already in `tools:replace` and must not add it again. The
  // `a` shows that entries of others stay.
  for (const _prebuild of [1, 2]) await change('withoutMirroring', 'manifest', project);
  expect(application.$).toMatchObject({
    'android:supportsRtl': 'false',
    // Otherwise a package with another value would stop the build.
    'tools:replace': 'a,android:supportsRtl',
  });
});

test('typed text stays when a keyboard connects or the font size changes', async () => {
  const activity = {
    $: { 'android:name': '.MainActivity', 'android:configChanges': 'keyboard|navigation' },
    'intent-filter': [{ action: [{ $: { 'android:name': 'android.intent.action.MAIN' } }] }],
  };
  const application = [{ $: { 'android:name': '.MainApplication' }, activity: [activity] }];
  const project = { manifest: { application } };
  for (const _prebuild of [1, 2]) await change('withSteadyWindow', 'manifest', project);
  expect(activity.$['android:configChanges']).toBe(
    'keyboard|navigation|touchscreen|fontScale|fontWeightAdjustment',
  );
});

test("keeps the app's data out of Android's backups and transfers", async () => {
  const rules = await write('withoutTransfer');
  for (const way of ['cloud-backup', 'device-transfer']) {
    // Splitting at both the opening and the closing tag gives the text before, inside and after
    // the section, so the second part is its contents.
    const [, inside] = rules.split(new RegExp(`</?${way}>`));
    expect(inside).toMatch(/<exclude domain="sharedpref" path="\." \/>/);
    expect(inside).toMatch(/<exclude domain="database" path="\." \/>/);
  }
  const application = { $: { 'android:name': '.MainApplication' } };
  // The same plugin also has a mod for the manifest: Android uses the rules only if the
  // application names their file.
  await change('withoutTransfer', 'manifest', { manifest: { application: [application] } });
  const rulesFile = '@xml/data_extraction_rules';
  expect(application.$).toHaveProperty(['android:dataExtractionRules'], rulesFile);
});

test('the dialogs of web pages have a title', async () => {
  expect(await write('withNamedDialogs')).not.toContain('alertControllerWithTitle:@""');
});

test('a web page gets the camera only after the user allows it', async () => {
  // Splits at the declarations of `onPermissionRequest` and `permit`. Calls of `permit` have no
  // `void` before them and don't split. The group is non-capturing because `split` would otherwise
  // put its matches between the parts.
  const [, asking, giving] = (await write('withAskedCamera')).split(
    /void (?:onPermissionR|permit)/,
  );
  expect(asking).toContain('would like to use the camera');
  expect(asking).not.toContain('.grant(');
  expect(giving).toContain('request.grant(');
});

test("clearing a web view's cache signs out of all websites", async () => {
  const [, onAndroid] = (await write('withForgottenSites', 'android')).split('void clearCache(');
  // `[^}]*` can't pass a closing brace, so all three calls must be in the first block after the
  // method's head, with `flush` last.
  expect(onAndroid).toMatch(/^[^}]*deleteAllData\(\)[^}]*removeAllCookies\(null\)[^}]*flush\(\)/);
  const [, onIPhones] = (await write('withForgottenSites', 'ios')).split('(void)clearCache:');
  expect(onIPhones).toMatch(/^[^}]*removeDataOfTypes:\[WKWebsiteDataStore allWebsiteDataTypes\]/);
});

test.each([
  [
    'web pages on Android have an opaque background',
    ['withOpaquePages', 'android'],
    'webView.setBackgroundColor(Color.WHITE)',
  ],
  [
    'web pages on iPhones have an opaque background',
    ['withOpaquePages', 'ios'],
    'setBackgroundColor: _savedBackgroundColor ?: UIColor.whiteColor',
  ],
  [
    'web pages on Android find the wallet from their start, but their frames never do',
    ['withEarlyScripts'],
    'val script = "if (window === window.top) {',
  ],
  [
    'a web page that asks for a photo gets a file while the wallet may not use the camera',
    ['withChosenPhotos'],
    'if (isCaptureEnabled && photoIntent != null) {',
  ],
  [
    'a prompt that Android does not show counts as cancelled',
    ['withAnsweredPrompts'],
    'isStateSaved) {\n      onAuthenticationError(BiometricPrompt.ERROR_CANCELED',
  ],
  [
    'nothing waits for the answer of a prompt that has already answered',
    ['withAnsweredPrompts'],
    'error == null) condition.await()',
  ],
] as const)('%s', async (_what, [name, platform], code) => {
  await write(name, platform);
  // Looks at every write since `write` cleared the record, not only the last. The text includes
  // line breaks and indentation, so a change of layout in a plugin needs the same change here.
  expect(writeFileSync).toHaveBeenCalledWith(expect.anything(), expect.stringContaining(code));
});

test('a web page stays open when it follows a link to an app while an Android phone is busy', async () => {
  const [, late] = (await write('withHandledLinks')).split('startTime > ');
  // Looks at what happens once the time limit has passed. Returning true keeps the web view from
  // loading the link: `wc:` isn't in the list of schemes and gives true, while `https:` gives
  // false and loads.
  expect(late).toMatch(/^[^}]*return !java[^}]*"blob"[^}]*getScheme\(\)/);
});

test('Android keeps the key of a credential, and creates none while reading', async () => {
  const [, code] = (await write('withKeptKeys')).split('fun extractGeneratedKey(');
  const [kept] = code?.split('generateKeyAndStoreUnderAlias') ?? [];
  // `kept` ends where a key would be created, so both ways out must come before that: the error
  // for reading and the return of the present key. The line break after `return present` tells it
  // from `return present ?: throw`.
  expect(kept).toMatch(/level == SecurityLevel\.ANY[^}]*E_AUTH_INVALIDATED[\s\S]*return present\n/);
});

test('phones keep stored data that they fail to read', async () => {
  const [, code] = (await write('withKeptStorage', 'android')).split('boolean ensureDatabase()');
  // Cuts at the next `public` member, because the rest of the class may still contain
  // `deleteDatabase`.
  expect(code?.split('public')[0]).not.toContain('deleteDatabase');
  expect(await write('withKeptStorage', 'ios')).toMatch(
    /if \(!\*errorOut\) {[^}]*removeObjectForKey/,
  );
});

test('the cipher package no longer has a setting that the build tools have dropped', async () => {
  const gradle = await write('withoutRenderScript');
  // Shows that the right build file was read, since the next check would also pass for unrelated
  // text.
  expect(gradle).toContain('namespace "com.margelo.nitro.quickcrypto"');
  expect(gradle).not.toMatch(/^\s*renderScript\b/m);
});

test('the key-value store gets its size once, also after a second prebuild', async () => {
  const first = await change('withRoomyStorage', 'gradleProperties', []);
  const again = await change('withRoomyStorage', 'gradleProperties', first);
  expect(again).toEqual([{ type: 'property', key: 'AsyncStorage_db_size_in_MB', value: '50' }]);
});

test('a release stops if a new installation has undone the changes to packages', async () => {
  // Collected before any contents are queued below, because the plugins read files here too and
  // would use up the queue.
  const changed = [
    await write('withForgottenSites', 'ios'),
    await write('withKeptStorage', 'ios'),
    await write('withNamedDialogs'),
    await write('withOpaquePages', 'ios'),
  ];
  const release = () => requirePackageCode('ios');
  // One queued read is enough: the check throws at the first plugin that misses its change, so
  // nothing is left over for the next call.
  jest.mocked(readFileSync).mockReturnValueOnce('as the package comes');
  expect(release).toThrow('run `npx expo prebuild` again');
  // Each read takes the next source, so they must be in the order in which `app.json` lists the
  // plugins. Two plugins change `RNCWebViewImpl.m`, but each source has only its own change, as
  // nothing was written to disk.
  for (const source of changed) jest.mocked(readFileSync).mockReturnValueOnce(source);
  expect(release).not.toThrow();
});
