/*
 * Starts the server's reset without waiting for it, then leaves the subscribed topics one by one
 * and clears `registered`. A topic is dropped from the store only after the push service has let
 * it go, so after a failure the remaining topics stay listed.
 */
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { device } from 'app/platform/device';
import { push } from 'app/platform/push';
import { devicesApi } from './devicesApi';
import { removeSubscribedTopic, setRegistered } from './notificationsSlice';

/** Undoes the device's registration. */
export const resetDevice = typedCreateAsyncThunk(
  'notification/reset',
  async (_: undefined, { dispatch, getState, rejectWithValue }) => {
    try {
      const forget = devicesApi.endpoints.resetDevice.initiate(device.getUniqueId(), {
        track: false,
      });
      void dispatch(forget);
      for (const topic of getState().notifications.subscribedTopics) {
        await push.unsubscribeFromTopic(topic);
        dispatch(removeSubscribedTopic(topic));
      }
      dispatch(setRegistered(false));
    } catch (error) {
      Log.error('resetDevice error', error);
      return rejectWithValue(error);
    }
  },
);
