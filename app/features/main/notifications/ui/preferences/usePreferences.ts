import { showGeneralError } from 'app/core/toast/toasts';
import { device } from 'app/platform/device';
import {
  type NotificationPreferencesRecord,
  useGetNotificationPreferencesQuery,
  useUpdateNotificationPreferencesMutation,
} from '../../state/preferencesApi';

/** What the server knows of this device and these accounts, and what changes it. */
export function usePreferences(accounts: readonly { address: string }[]) {
  const device_id = device.getUniqueId();
  const addresses = accounts.map(({ address }) => address).join();
  const query = useGetNotificationPreferencesQuery({ addresses, device_id });
  const preferences = query.data;
  const [send, { isLoading: isSending }] = useUpdateNotificationPreferencesMutation();
  /** What isn't named, or isn't known, stays as it is at the server. */
  const update = async (changes: Partial<NotificationPreferencesRecord>) => {
    // Who is off may be new to the server, which would then keep that as the user's choice.
    const balance_notifications =
      preferences?.balance_notifications.filter(it => it.receive_balances_change) ?? [];
    const { error } = await send({ device_id, balance_notifications, ...changes });
    if (error) showGeneralError();
  };
  const retry = query.isError && !preferences ? query.refetch : undefined;
  return { preferences, isSending, update, retry };
}
