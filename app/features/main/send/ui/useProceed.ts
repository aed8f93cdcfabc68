import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';

/** A recipient has been chosen, but the next step hasn't opened yet. */
let isInProgress = false;

/**
 * Stores the recipient, and then opens the next step if the user is still on this one. An ERC-721 token has no step for
 * the amount. Only the first of two taps counts: while the next step slides in, the second could choose another
 * recipient.
 */
export function useProceed() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const asset = useSendTransmission();
  const next = asset?.standard === 'erc721' ? 'PreviewTransaction' : 'EnterAmount';
  return {
    next,
    /** Returns whether the recipient was accepted. */
    chooseRecipient: (address: string, delayMs?: number): boolean => {
      if (isInProgress || !navigation.isFocused()) return false;
      isInProgress = true;
      dispatch(setRecipient(getStandardEvmAddress(address)));
      requestInteractions(() => {
        isInProgress = false;
        const isThere = navigation.getState().routes.at(-1)?.name === 'SelectRecipient';
        if (isThere) navigation.navigate(next);
      }, delayMs);
      return true;
    },
  } as const;
}
