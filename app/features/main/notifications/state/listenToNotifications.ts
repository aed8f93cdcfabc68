/*
 * Joins push messages and notification presses into one stream of events, which two sagas read in
 * turn. While the wallet is locked, `rememberPress` keeps the latest press in an object that its
 * caller also hands to `listenToNotifications`, which follows that press before any new event.
 * Each saga opens its own channel and closes it in `finally`, so that a cancelled saga leaves no
 * subscription behind.
 */
import { notifications } from 'app/platform/notifications';
import type { NotificationPress } from 'app/platform/notifications/types';
import { push } from 'app/platform/push';
import type { PushMessage } from 'app/platform/push/types';
import { buffers, eventChannel } from 'redux-saga';
import { call, take } from 'redux-saga/effects';
import { generateLocalNotification } from '../rules/generateLocalNotification';
import { parseEventDetail, parseNotificationData } from '../rules/parseNotification';
import { handleParsedNotification } from './handleParsedNotification';

type NotificationEvent =
  | { kind: 'message'; message: PushMessage }
  | { kind: 'opened'; message: PushMessage }
  | { kind: 'press'; press: NotificationPress };

/**
 * An event channel has no buffer by default and would lose events that arrive while another is
 * being handled. The expanding buffer keeps them in order.
 */
const openChannel = () =>
  eventChannel<NotificationEvent>(emit => {
    const subscriptions = [
      push.onMessage(message => emit({ kind: 'message', message })),
      push.onOpened(message => emit({ kind: 'opened', message })),
      notifications.onPress(press => emit({ kind: 'press', press })),
    ];
    return () => {
      for (const end of subscriptions) end();
    };
  }, buffers.expanding());

/** The notification that was pressed last while the wallet was locked. */
export interface MissedPress {
  event?: NotificationEvent;
}

/**
 * Stores the last pressed notification for `listenToNotifications`, and shows no messages. Runs until it is cancelled.
 */
export function* rememberPress(missed: MissedPress) {
  const events: ReturnType<typeof openChannel> = yield call(openChannel);
  try {
    while (true) {
      const event: NotificationEvent = yield take(events);
      if (event.kind !== 'message') missed.event = event;
    }
  } finally {
    events.close();
  }
}

/** Handles one event at a time, in the order of arrival. Runs until it is cancelled. */
export function* listenToNotifications(missed: MissedPress) {
  const events: ReturnType<typeof openChannel> = yield call(openChannel);
  try {
    // Cleared before it is handled, so that a restart doesn't follow the same press again. The
    // channel is already open, so events that arrive meanwhile wait in it.
    const { event: pressed } = missed;
    missed.event = undefined;
    if (pressed) yield call(handleEvent, pressed);
    while (true) {
      const event: NotificationEvent = yield take(events);
      yield call(handleEvent, event);
    }
  } finally {
    events.close();
  }
}

/**
 * Catches its errors, because a rejection would end the loop in `listenToNotifications` and close
 * its channel.
 */
async function handleEvent(event: NotificationEvent): Promise<void> {
  try {
    if (event.kind === 'message') await showMessage(event.message);
    else if (event.kind === 'press') handleParsedNotification(parseEventDetail(event.press));
    else handleParsedNotification(parseNotificationData(event.message.data));
  } catch (error) {
    Log.error('handleNotificationEvent - error:', error);
  }
}

async function showMessage(message: PushMessage): Promise<void> {
  try {
    const notification = generateLocalNotification(message);
    // A message with data alone gives no notification and is passed over.
    if (notification) await notifications.display(notification);
  } catch (error) {
    Log.error('handleForegroundMessage - error:', error);
  }
}
