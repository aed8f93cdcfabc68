/*
 * Adds the news and notification preference endpoints to `walletManagerApi` and exports their
 * hooks. News is fetched page by page, and the end of the list is worked out from the pages
 * already loaded. The preferences are cached per address list and device. An update edits that
 * cached record before the server answers, undoes the edit on failure, and invalidates the tag
 * under which the preferences are cached.
 */
import type { RootState } from 'app/shell/store/store';
import {
  $notificationPreferences,
  type NotificationDetails,
  type NotificationPage,
  type NotificationPreferencesRecord,
  transformNotificationDetails,
  transformNotifications,
} from './answers/notifications';
import { path } from './path';
import { DEFAULT_PAGE_SIZE, walletManagerApi } from './walletManagerApi';

interface PreferencesQuery {
  /** Joined by commas. */
  addresses: string;
  device_id: string;
}

/**
 * `balance_notifications` is required even if only a news switch changes, because `applyChanges`
 * loops over it. An empty list changes no address.
 */
interface PreferencesUpdate
  extends Partial<Omit<NotificationPreferencesRecord, 'balance_notifications'>>,
    Pick<NotificationPreferencesRecord, 'balance_notifications'> {
  device_id: string;
}

export const notificationsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The news for an address, page by page. */
    getNotifications: build.infiniteQuery<NotificationPage, string, { p: number; ps: number }>({
      infiniteQueryOptions: {
        initialPageParam: { p: 1, ps: DEFAULT_PAGE_SIZE },
        // Returning undefined ends the list. With a total of 25 and pages of 10, the loaded count
        // goes 10, 20, 25, and the third page is the last. An empty page also ends it, so a total
        // that is never reached can't cause endless requests.
        getNextPageParam: (last, pages, { p, ps }) => {
          const loaded = pages.reduce((count, { items }) => count + items.length, 0);
          const isLast = loaded === last.paging.total || last.items.length === 0;
          return isLast ? undefined : { p: p + 1, ps };
        },
      },
      query: ({ queryArg: address, pageParam: { p, ps } }) =>
        path`/manager/v3/public/notifications/news/users/${address}?p=${p}&ps=${ps}`,
      transformResponse: transformNotifications,
    }),
    getNotificationDetails: build.query<NotificationDetails, string>({
      query: id => path`/manager/v3/public/notifications/news/${id}`,
      transformResponse: transformNotificationDetails,
    }),

    getNotificationPreferences: build.query<NotificationPreferencesRecord, PreferencesQuery>({
      // The string is split because `path` encodes each list member separately: "0xa,0xb" stays
      // `0xa,0xb`, whereas passed whole it would become `0xa%2C0xb`.
      query: ({ addresses, device_id }) =>
        path`/wallet-manager/v2/private/preferences?addresses=${addresses.split(',')}&device_id=${device_id}`,
      transformResponse: body => $notificationPreferences.parse(body),
      providesTags: ['NotificationPreferences'],
    }),
    updateNotificationPreferences: build.mutation<unknown, PreferencesUpdate>({
      query: body => ({ url: '/wallet-manager/v2/private/preferences', method: 'PUT', body }),
      invalidatesTags: ['NotificationPreferences'],
      // Screens show the change at once, and take it back when the server refuses it.
      async onQueryStarted({ device_id, ...changes }, { dispatch, getState, queryFulfilled }) {
        // The arguments must equal those of the cached query, including the order of the
        // addresses. If no entry has them, nothing is patched.
        const { accounts } = (getState() as unknown as RootState).wallet;
        const patch = dispatch(
          notificationsApi.util.updateQueryData(
            'getNotificationPreferences',
            { addresses: accounts.ids.join(','), device_id },
            preferences => applyChanges(preferences, changes),
          ),
        );
        // The catch also handles the rejection, so a refused update doesn't surface here as an
        // unhandled one.
        await queryFulfilled.catch(patch.undo);
      },
    }),
  }),
});

/**
 * Edits the Immer draft of the cached record in place, hence no return value.
 */
function applyChanges(
  preferences: NotificationPreferencesRecord,
  changes: Omit<PreferencesUpdate, 'device_id'>,
): void {
  // With `??`, an explicit false is applied, and only an absent value keeps the old one.
  preferences.receive_news = changes.receive_news ?? preferences.receive_news;
  preferences.receive_special_offers =
    changes.receive_special_offers ?? preferences.receive_special_offers;
  const known = preferences.balance_notifications;
  for (const change of changes.balance_notifications) {
    const index = known.findIndex(({ address }) => address === change.address);
    // A known address has its entry replaced as a whole. For an unknown one, the index is the
    // length, so `splice` removes nothing and appends.
    known.splice(index < 0 ? known.length : index, 1, change);
  }
}

export const {
  useGetNotificationsInfiniteQuery,
  useGetNotificationDetailsQuery,
  useGetNotificationPreferencesQuery,
  useUpdateNotificationPreferencesMutation,
} = notificationsApi;
