/*
 * Turns links into navigation states without mounting any navigation, and looks at the focused
 * route. Valid links must also survive being formatted as a path and parsed again, while invalid
 * ones must give no state at all. The formatter is also given routes with private parameters,
 * which must not show up in the path.
 */
import { findFocusedRoute } from '@react-navigation/native';
import { getLinkPath } from 'app/core/links/linkPrefixes';
import { followLink, formatLinkPath, parseLinkPath } from './linkPaths';

const TOKEN = '0x5fbdb2315678afecb367f032d93f642f64180aa3';
const PAGE = 'https%3A%2F%2Fdapp.example%2Fswap%3Fa%3D1%26b%3D2';

const open = (link: string) => {
  const path = getLinkPath(new URL(link));
  const state = path === undefined ? undefined : parseLinkPath(path);
  return state && { state, route: findFocusedRoute(state) };
};

// Parameters without a reader, such as `utm_source`, are dropped. Values from the path win over
// the query, so `/7?id=8` gives 7. A network that isn't a number, such as "kestrel", is read as 0.
test.each([
  ['ravuvedazavar://settings', 'Settings', {}],
  ['ravuvedazavar://settings?autoSheetNetworks=1', 'Settings', { autoSheetNetworks: 'true' }],
  ['RAVUVEDAZAVAR://activity?internal=true&utm_source=mail', 'Activity', {}],
  ['https://go.kestrel.example/kestrel-bounties', 'RovudAvevovHome', {}],
  ['https://kestrel.example/kestrel-bounties/7', 'QuestDetails', { id: '7' }],
  ['https://kestrel.example/notification_details/7?id=8', 'NotificationDetails', { id: '7' }],
  [`https://kestrel.example/dex/2020/${TOKEN}`, 'Dex', { chainIdIn: 2020, tokenInAddress: TOKEN }],
  [`ravuvedazavar://dex/kestrel/${TOKEN}`, 'Dex', { chainIdIn: 0, tokenInAddress: TOKEN }],
  [
    `ravuvedazavar://in_app_browser?url=${PAGE}`,
    'Browser',
    { url: 'https://dapp.example/swap?a=1&b=2' },
  ],
])('%s opens %s, and the address bar shows a path that leads there again', (link, name, params) => {
  const opened = open(link);
  expect(opened?.route?.name).toBe(name);
  expect(opened?.route?.params).toEqual(params);
  const again = opened && parseLinkPath(formatLinkPath(opened.state));
  expect(again && findFocusedRoute(again)).toMatchObject({ name, params });
});

// The length limit of 2048 holds even for parameters that the screen doesn't take, such as `note`.
// The 200 digits pass it, but exceed the 128 that an ID may have.
test.each([
  ['an unknown path', 'ravuvedazavar://erase'],
  ['no path', 'ravuvedazavar://'],
  ['the name of a screen', 'ravuvedazavar://Main/PrivateKey'],
  ['a known path with another segment', 'ravuvedazavar://settings/pin'],
  ['a foreign origin', 'https://other.example/settings'],
  ['an origin that begins like ours', 'https://kestrel.example.other.example/settings'],
  [
    'our origin as the user name of another origin',
    'https://kestrel.example@other.example/settings',
  ],
  ['a JavaScript URL', 'ravuvedazavar://in_app_browser?url=javascript%3Aalert(1)'],
  ['a repeated parameter', `ravuvedazavar://in_app_browser?url=${PAGE}&url=${PAGE}`],
  ['an over-long parameter', `ravuvedazavar://settings?note=${'x'.repeat(3000)}`],
  ['an over-long id', `ravuvedazavar://notification_details/${'7'.repeat(200)}`],
  ['an invalid percent-encoding', 'ravuvedazavar://notification_details/%E0%A4%A'],
])('%s opens nothing', (_what, link) => {
  expect(open(link)).toBeUndefined();
});

test("only parameters that a link can set get into the browser's address bar", () => {
  const secrets = { pin: '123456', phrase: 'test test junk', onSuccess: () => undefined };
  const show = (name: string, params: object) =>
    formatLinkPath({
      routes: [{ name: 'Main', params: secrets, state: { routes: [{ name, params }] } }],
    });
  // This route has no entry in the link table, so its name becomes the path, and without readers
  // it loses all its parameters.
  expect(show('SetupPINCode', secrets)).toBe('/SetupPINCode');
  expect(show('Settings', secrets)).toBe('/settings');
  expect(show('QuestDetails', { ...secrets, id: '7' })).toBe('/kestrel-bounties/7');
});

test('before there are screens a link does nothing', () => {
  // The link itself is valid; `followLink` stops because the navigation isn't ready.
  expect(() => followLink(new URL('ravuvedazavar://settings'))).not.toThrow();
});
