import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useAppDispatch } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { sleepAsync } from 'app/design-system/time/waiting';
import { addNextAddress } from 'app/wallets/state/editAccounts';

const SETTLE_MS = 500;
const TAKEN_SHOWN_MS = 5000;

/** Adds the next address of a phrase, behind the overlay, and says why when it can't. */
export function useAddAddress() {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  return (walletId: string) =>
    runBehindOverlay(async () => {
      const taken = await dispatch(addNextAddress(walletId)).unwrap();
      if (!taken) return sleepAsync(SETTLE_MS);
      const content = formatString(appLabels.manageWallet.addressTaken, taken.takenBy);
      Toast.arise({ content, intent: 'danger', duration: TAKEN_SHOWN_MS });
    });
}
