import { push } from 'app/platform/push';
import type { AppDispatch } from 'app/shell/store/store';
import { addSubscribedTopic, removeSubscribedTopic } from './notificationsSlice';

/**
 * Subscribes to a topic of the push service, or unsubscribes from it. Returns `false` if that fails: then nothing has
 * changed.
 */
export const setTopic =
  (topic: string, isFollowed: boolean) =>
  async (dispatch: AppDispatch): Promise<boolean> => {
    const change = (isOn: boolean) =>
      dispatch((isOn ? addSubscribedTopic : removeSubscribedTopic)(topic));
    // Before the request, so that the switch moves at once.
    change(isFollowed);
    try {
      await (isFollowed ? push.subscribeToTopic(topic) : push.unsubscribeFromTopic(topic));
      return true;
    } catch (error) {
      Log.error('setTopic', error);
      change(!isFollowed);
      return false;
    }
  };
