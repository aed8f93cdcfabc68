/*
 * Sets up push notifications after an unlock and registers the device. The thunk first starts the
 * listener and follows the notification that launched the app, then waits for idle time, asks for
 * permission and fetches the push token. With the token and the current account it sends three
 * requests in a row, but limits the wait for them before it joins the news topic. The `registered`
 * flag in the store tells a first run from a later one: it goes to the server as `ignore_existing`
 * and decides whether the topic is joined.
 */
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { whenIdle } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { notifications } from 'app/platform/notifications';
import { push } from 'app/platform/push';
import { walletModule } from 'app/wallets/walletModule';
import { waitAtMost } from 'kits/waitAtMost';
import { androidChannel } from '../rules/generateLocalNotification';
import { parseNotificationData } from '../rules/parseNotification';
import { devicesApi } from './devicesApi';
import { handleParsedNotification } from './handleParsedNotification';
import {
  addSubscribedTopic,
  NEWS_TOPIC,
  setRegistered,
  startNotificationsHandler,
} from './notificationsSlice';
import { toServedAddresses } from './servedDevice';

const { registerDevice, updatePushToken, registerDeviceAddresses } = devicesApi.endpoints;
const UNTRACKED = { track: false };
/** After this time, the subscription to news no longer waits for the server. */
const SERVER_MS = 5_000;

/**
 * Runs at every unlock: starts to handle push messages, and registers the device at the server. Failed requests are
 * ignored, because the next unlock sends them again.
 */
export const initNotifications = typedCreateAsyncThunk(
  'notification/initiate',
  async (_: undefined, { dispatch, getState, rejectWithValue }) => {
    try {
      // Android 8 and later show a notification only if its channel exists, so the channel is
      // prepared before the listener can show anything.
      if (device.isAndroid) await prepareAndroidChannel();
      // If the app was locked again meanwhile, the next unlock does this.
      if (getState().app.isUnlocked) {
        dispatch(startNotificationsHandler());
        // Before all other work: the user has pressed this notification and waits for its screen.
        await followLaunchNotification();
      }
      await whenIdle();
      const isAllowed = await notifications.requestPermission(['alert', 'sound']);
      if (!isAllowed) return rejectWithValue('permission denied');
      const token = await push.getToken();
      // Read after the permission prompt and the token, so an account that was chosen meanwhile
      // counts.
      const { currentAccount } = getState().auth;
      if (!currentAccount) return rejectWithValue('Current account is not set');

      const id = device.getUniqueId();
      const { registered } = getState().notifications;
      const registration = {
        id,
        platform: device.osName.toLowerCase(),
        application: 'kestrel-wallet',
        vendor: device.brand,
        model: device.model,
        friendly_name: device.name,
        address: currentAccount.address,
        push_token: token,
        push_provider: 'fcm',
        version: device.appVersion,
        ignore_existing: registered,
      } as const;
      const addresses = toServedAddresses(await walletModule.getAccounts());
      const owner = { token, addresses, push_provider: 'fcm' } as const;
      const tellServer = async () => {
        // `initiate` resolves with an error result instead of rejecting, so a failed request
        // doesn't keep the next ones from being sent.
        await dispatch(registerDevice.initiate(registration, UNTRACKED));
        await dispatch(updatePushToken.initiate(owner, UNTRACKED));
        await dispatch(registerDeviceAddresses.initiate({ deviceId: id, addresses }, UNTRACKED));
      };
      await waitAtMost(SERVER_MS, tellServer());
      // The flag is set last: if joining the topic fails, it stays false and the next run tries
      // again. The topic is also noted in the store, because `resetDevice` leaves only the topics
      // listed there.
      if (!registered) {
        await push.subscribeToTopic(NEWS_TOPIC);
        dispatch(addSubscribedTopic(NEWS_TOPIC));
        dispatch(setRegistered(true));
      }
    } catch (error) {
      Log.error('initNotifications error', error);
      return rejectWithValue('Failed to initNotifications');
    }
  },
);

async function prepareAndroidChannel(): Promise<void> {
  const existing = await notifications.getChannel(androidChannel.id);
  if (existing && !existing.hasBadge) return;
  if (existing) await notifications.deleteChannel(existing.id);
  await notifications.createChannel(androidChannel);
}

async function followLaunchNotification(): Promise<void> {
  const notification = await notifications.getInitialNotification();
  // Both sources are asked before one is followed. If both have an answer, the push message wins,
  // so only one notification is followed.
  const message = await push.getInitialMessage();
  if (message) handleParsedNotification(parseNotificationData(message.data, message.messageId));
  else if (notification) {
    handleParsedNotification(parseNotificationData(notification.data, notification.id));
  }
}
