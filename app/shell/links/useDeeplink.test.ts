/*
 * Mounts and unmounts `useDeeplink` repeatedly within one process and counts how often a link is
 * followed. What the hook remembers sits at module level, so it survives each unmount here, and it
 * also carries over from one test to the next.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setIsUnlocked } from 'app/core/app/appSlice';
import * as openLinks from 'app/core/links/openLinks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import * as linkPaths from './linkPaths';
import { useDeeplink } from './useDeeplink';

afterEach(() => jest.restoreAllMocks());

test('a link that waits for the unlock is followed once, even if the window is closed and opened again', async () => {
  const { store, wrapper } = await openTestStore();
  const open = jest.spyOn(openLinks, 'openInternalLink').mockResolvedValue(undefined);
  // The system reports the link only to the window that it has opened.
  jest.spyOn(links, 'getInitialUrl').mockResolvedValueOnce('ravuvedazavar://settings');
  const first = await renderHook(useDeeplink, { wrapper });
  await act(async () => first.unmount());
  const second = await renderHook(useDeeplink, { wrapper });
  expect(open).not.toHaveBeenCalled();

  // The hook opens pending links through `requestInteractions`, so the test waits by the same
  // means before it counts.
  const rest = () => act(() => new Promise<void>(resolve => requestInteractions(resolve, 0)));
  await act(async () => store.dispatch(setIsUnlocked(true)));
  await rest();
  await act(async () => second.unmount());
  await renderHook(useDeeplink, { wrapper });
  await rest();
  expect(open).toHaveBeenCalledTimes(1);
});

test.each([
  ['ignored on an iPhone, which reports the first link again', true, 1],
  ['followed on Android, where the user has opened it again', false, 2],
])('the same link in a new window: %s', async (_what, isIOS, times) => {
  jest.replaceProperty(device, 'isIOS', isIOS);
  const { store, wrapper } = await openTestStore();
  store.dispatch(setIsUnlocked(true));
  const follow = jest.spyOn(linkPaths, 'followLink').mockReturnValue(undefined);
  // The number gives each row its own link. `launchLink` keeps its value between rows, so with a
  // shared link an iOS row that ran second would see a repeat and follow nothing.
  jest.spyOn(links, 'getInitialUrl').mockResolvedValue(`ravuvedazavar://settings?${times}`);
  for (const _window of [1, 2]) {
    const { unmount } = await renderHook(useDeeplink, { wrapper });
    await act(async () => unmount());
  }
  // On iOS the second window finds its link equal to `launchLink` and skips it, which leaves 1. On
  // Android the two are never compared, which makes 2.
  expect(follow).toHaveBeenCalledTimes(times);
});
