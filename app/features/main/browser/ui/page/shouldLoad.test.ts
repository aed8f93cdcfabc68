import { actionQueue } from 'app/connections/actionQueue';
import { links } from 'app/platform/links';
import { openTestStore } from 'app/shell/store/openTestStore';
import { shouldLoad } from './shouldLoad';

const follow = () => shouldLoad('tg:falcon');

test('a page that leads to an app again and again opens it once, and never behind a question', async () => {
  await openTestStore();
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  expect([follow(), follow(), follow()]).toEqual([false, false, false]);
  expect(open).toHaveBeenCalledTimes(1);

  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  actionQueue.addAction({ type: 'session_request', payload: {}, metadata: {} });
  follow();
  expect(open).toHaveBeenCalledTimes(1);
  actionQueue.reset();
  follow();
  expect(open).toHaveBeenCalledTimes(2);
});
