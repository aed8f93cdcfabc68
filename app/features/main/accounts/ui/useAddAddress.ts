import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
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
      try {
        const taken = await dispatch(addNextAddress(walletId)).unwrap();
        if (taken) {
          const content = formatString(appLabels.manageWallet.addressTaken, taken.takenBy);
          Toast.arise({ content, intent: 'danger', duration: TAKEN_SHOWN_MS });
        } else await sleepAsync(SETTLE_MS);
      } catch (error) {
        Log.error('addNextAddress', error);
        showGeneralError();
      }
    });
}
