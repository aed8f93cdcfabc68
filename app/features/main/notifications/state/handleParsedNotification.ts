/*
 * Reacts to a pressed notification: a handler chosen by type may switch the account and open a
 * link inside the app, and then analytics are told. It uses the store directly instead of hooks,
 * so it also works outside components. Tracking comes last and its errors are just logged, so a
 * message with an invalid time still opens its screen.
 */
import { openInternalLink } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { changeAccount } from 'app/wallets/state/authSlice';
import { selectAccountById } from 'app/wallets/state/selectWallets';
import { NotificationType, type ParsedNotification } from '../rules/parseNotification';

/** Opens the screen that a pressed notification is about, and records that it was opened. */
export function handleParsedNotification(notification: ParsedNotification): void {
  FOLLOW[notification.type](notification);
  trackOpenNotiEvent(notification);
}

/**
 * The `Record` type makes a new notification type fail to compile until it has a handler. An
 * unknown type opens nothing, but is still tracked.
 */
const FOLLOW: Record<NotificationType, (notification: ParsedNotification) => void> = {
  [NotificationType.BALANCE_UPDATE]({ address }) {
    switchAccount(address);
    void openInternalLink('portfolio');
  },
  [NotificationType.SPECIAL_OFFER]({ address, announcementId }) {
    switchAccount(address);
    openDetails(announcementId);
  },
  [NotificationType.NEWS]: openNews,
  [NotificationType.REMINDER]: openNews,
  [NotificationType.UNKNOWN]: () => undefined,
};

function openNews({ announcementId }: ParsedNotification): void {
  // The parser turns a missing ID into '', which opens nothing here.
  if (announcementId) openDetails(announcementId);
}

function openDetails(announcementId = ''): void {
  // Encoding keeps the ID within one segment of the path: "a/b" becomes "a%2Fb".
  void openInternalLink(`notification_details/${encodeURIComponent(announcementId)}`);
}

function switchAccount(address = ''): void {
  // If no account is found for the address, the current one stays. Callers go on to the link
  // without waiting for the change.
  const account = selectAccountById(store.getState(), address);
  if (account) void store.dispatch(changeAccount(account));
}

function trackOpenNotiEvent(notification: ParsedNotification): void {
  // An invalid time is `NaN`, for which `toISOString` throws a `RangeError`.
  try {
    trackClick(TrackingCategory.Notification, 'on lock screen', toOpenedProperties(notification));
  } catch (error) {
    Log.error('trackOpenNotiEvent', error);
  }
}

/** The properties of a pressed notification for analytics. Throws if its time of publication is invalid. */
function toOpenedProperties(notification: ParsedNotification) {
  // The time comes in seconds, hence the factor: 1700000000 becomes "2023-11-14T22:13:20.000Z".
  // Without a time the property is left out altogether.
  const { id, type, url = '', announcementId, publishTime } = notification;
  return {
    noti_id: announcementId ?? id,
    cta_url: type === NotificationType.BALANCE_UPDATE ? 'ravuvedazavar://portfolio' : url,
    ...(publishTime !== undefined && {
      publish_time: new Date(publishTime * 1_000).toISOString(),
    }),
  };
}
