/*
 * Follows the news topic through a store opened for the test, then makes the next unsubscribe
 * request fail. The thunk has removed the topic by then, so finding it in the list again proves
 * the undo.
 */
import { push } from 'app/platform/push';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { NEWS_TOPIC } from './notificationsSlice';
import { setTopic } from './setTopic';

test('undoes a change that the push service refuses', async () => {
  const { store } = await openTestStore();
  const read = () => store.getState().notifications.subscribedTopics;
  await expect(store.dispatch(setTopic(NEWS_TOPIC, true))).resolves.toBe(true);
  expect(read()).toEqual([NEWS_TOPIC]);
  jest.spyOn(push, 'unsubscribeFromTopic').mockRejectedValueOnce(new Error('Away'));
  await expect(store.dispatch(setTopic(NEWS_TOPIC, false))).resolves.toBe(false);
  expect(read()).toEqual([NEWS_TOPIC]);
});
