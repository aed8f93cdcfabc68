import { act, renderHook } from '@testing-library/react-native';
import { setIsUnlocked } from 'app/core/app/appSlice';
import * as openLinks from 'app/core/links/openLinks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/openTestStore';
import * as linkPaths from './linkPaths';
import { useDeeplink } from './useDeeplink';

test('the link that has opened the app is followed once, also when its window is made anew', async () => {
  const { store, wrapper } = await openTestStore();
  const open = jest.spyOn(openLinks, 'openInternalLink').mockResolvedValue(undefined);
  const follow = jest.spyOn(linkPaths, 'followLink');
  jest.spyOn(links, 'getInitialUrl').mockResolvedValue('ravuvedazavar://settings');
  const first = await renderHook(useDeeplink, { wrapper });
  await act(async () => first.unmount());
  const second = await renderHook(useDeeplink, { wrapper });
  expect(open).not.toHaveBeenCalled();

  const rest = () => act(() => new Promise<void>(resolve => requestInteractions(resolve, 0)));
  await act(async () => store.dispatch(setIsUnlocked(true)));
  await rest();
  await act(async () => second.unmount());
  await renderHook(useDeeplink, { wrapper });
  await rest();
  expect(open).toHaveBeenCalledTimes(1);
  expect(follow).not.toHaveBeenCalled();
});
