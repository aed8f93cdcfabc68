/*
 * Reads and changes the push preferences on the server, and keeps the cached lists in step. The
 * query tags its result, and the mutation invalidates that tag, so lists in use are fetched again
 * afterwards. Until then, `applyChanges` patches the cached lists, and the patches are kept so
 * that a failed request can undo them.
 */
import { $optionalValidItems, dispensable } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';

const $notificationPreferences = z.object({
  receive_news: dispensable(z.boolean()),
  receive_special_offers: dispensable(z.boolean()),
  balance_notifications: $optionalValidItems(
    z.object({ address: z.string(), receive_balances_change: z.boolean() }),
  ),
});

export type NotificationPreferencesRecord = z.output<typeof $notificationPreferences>;

interface PreferencesQuery {
  /** Joined by commas. */
  addresses: string;
  device_id: string;
}

/**
 * The two switches may be left out, but `balance_notifications` is required, if only as an empty
 * list, because `applyChanges` loops over it.
 */
interface PreferencesUpdate
  extends Partial<Omit<NotificationPreferencesRecord, 'balance_notifications'>>,
    Pick<NotificationPreferencesRecord, 'balance_notifications'> {
  device_id: string;
}

/** The user's choice of push messages, stored on the server. */
export const preferencesApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getNotificationPreferences: build.query<NotificationPreferencesRecord, PreferencesQuery>({
      query: ({ addresses, device_id }) =>
        path`/wallet-manager/v2/private/preferences?addresses=${addresses.split(',')}&device_id=${device_id}`,
      transformResponse: body => $notificationPreferences.parse(body),
      providesTags: ['NotificationPreferences'],
    }),
    updateNotificationPreferences: build.mutation<unknown, PreferencesUpdate>({
      query: body => ({ url: '/wallet-manager/v2/private/preferences', method: 'PUT', body }),
      invalidatesTags: ['NotificationPreferences'],
      // Screens show the change at once, and undo it if the server refuses it. All cached lists must change: a screen
      // with an old list would send that list with its next change.
      async onQueryStarted({ device_id: _, ...changes }, { dispatch, getState, queryFulfilled }) {
        // Finds the cached lists by their tag, whatever addresses they were requested for. Their
        // original arguments then tell `updateQueryData` which entry to patch.
        const shown = preferencesApi.util.selectInvalidatedBy(getState(), [
          'NotificationPreferences',
        ]);
        const patches = shown.map(({ originalArgs }) =>
          dispatch(
            preferencesApi.util.updateQueryData(
              'getNotificationPreferences',
              originalArgs,
              preferences => applyChanges(preferences, changes),
            ),
          ),
        );
        // The `catch` also keeps this function from rejecting when the request fails.
        await queryFulfilled.catch(() => {
          for (const patch of patches) patch.undo();
        });
      },
    }),
  }),
});

function applyChanges(
  preferences: NotificationPreferencesRecord,
  changes: Omit<PreferencesUpdate, 'device_id'>,
): void {
  // `??` keeps the old value only if the change leaves the switch out. A `false` is a choice and
  // replaces it.
  preferences.receive_news = changes.receive_news ?? preferences.receive_news;
  preferences.receive_special_offers =
    changes.receive_special_offers ?? preferences.receive_special_offers;
  const known = preferences.balance_notifications;
  for (const change of changes.balance_notifications) {
    const index = known.findIndex(({ address }) => address === change.address);
    // Replaces a known address in place and appends a new one. With addresses a and b, a change
    // for b replaces index 1; one for c gives -1, so it goes to index 2, where nothing is removed.
    known.splice(index < 0 ? known.length : index, 1, change);
  }
}

export const { useGetNotificationPreferencesQuery, useUpdateNotificationPreferencesMutation } =
  preferencesApi;
