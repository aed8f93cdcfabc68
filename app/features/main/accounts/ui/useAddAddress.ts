import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useAppDispatch } from 'app/core/store/hooks';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { addNextAddress } from 'app/wallets/state/editAccounts';

const TAKEN_SHOWN_MS = 5000;

/** Adds the next address of a phrase. If another wallet already has that address, a toast says so. */
export function useAddAddress() {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  return (walletId: string) =>
    runBehindOverlay(async ({ settle }) => {
      const taken = await dispatch(addNextAddress(walletId)).unwrap();
      if (!taken) return settle();
      const content = formatString(appLabels.manageWallet.addressTaken, taken.takenBy);
      Toast.arise({ content, intent: 'danger', duration: TAKEN_SHOWN_MS });
    });
}
