import { showGeneralError } from 'app/core/toast/toasts';
import { device } from 'app/platform/device';
import {
  type NotificationPreferencesRecord,
  useGetNotificationPreferencesQuery,
  useUpdateNotificationPreferencesMutation,
} from '../../state/preferencesApi';

/** The choice of push messages for this device and these accounts, and a function to change it. */
export function usePreferences(accounts: readonly { address: string }[]) {
  const device_id = device.getUniqueId();
  const addresses = accounts.map(({ address }) => address).join();
  const query = useGetNotificationPreferencesQuery({ addresses, device_id });
  const preferences = query.data;
  const [send, { isLoading: isSending }] = useUpdateNotificationPreferencesMutation();
  /** Settings that are missing or `undefined` in `changes` stay as they are on the server. */
  const update = async (changes: Partial<NotificationPreferencesRecord>) => {
    // Sends only accounts that are on. The server also reports an account as off if it doesn't know the account yet. If
    // this "off" were sent back, the server would store it as the user's choice.
    const balance_notifications =
      preferences?.balance_notifications.filter(it => it.receive_balances_change) ?? [];
    const { error } = await send({ device_id, balance_notifications, ...changes });
    if (error) showGeneralError();
  };
  const retry = query.isError && !preferences ? query.refetch : undefined;
  return { preferences, isSending, update, retry };
}
