import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { requestInteractions } from 'app/design-system/time/waiting';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';

/** Whether a recipient has been chosen and the next step isn't there yet. */
let isUnderWay = false;

/**
 * Keeps the recipient and then opens the next step: of a single piece there is no amount. Whoever has gone back by
 * then stays there. Of two taps the first counts: the second may hit somebody else, who has come under the finger or
 * still lies below the step that slides in.
 */
export function useProceed() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const asset = useSendTransmission();
  const next = asset?.standard === 'erc721' ? 'PreviewTransaction' : 'EnterAmount';
  return {
    next,
    /** Answers whether the choice counts. */
    chooseRecipient: (address: string, delayMs?: number): boolean => {
      if (isUnderWay || !navigation.isFocused()) return false;
      isUnderWay = true;
      dispatch(setRecipient(getStandardEvmAddress(address)));
      requestInteractions(() => {
        isUnderWay = false;
        const isThere = navigation.getState().routes.at(-1)?.name === 'SelectRecipient';
        if (isThere) navigation.navigate(next);
      }, delayMs);
      return true;
    },
  } as const;
}
