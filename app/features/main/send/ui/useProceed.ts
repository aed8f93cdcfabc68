import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { setRecipient } from 'app/transactions/transfer/transferSlice';
import { useSendTransmission } from 'app/transactions/transfer/useTransfer';

/**
 * Keeps the recipient, and gives what opens the next step: of a single piece there is no amount. Whoever
 * has gone back by then stays there.
 */
export function useProceed() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const asset = useSendTransmission();
  const next = asset?.standard === 'erc721' ? 'PreviewTransaction' : 'EnterAmount';
  return {
    next,
    chooseRecipient: (address: string) => {
      dispatch(setRecipient(getStandardEvmAddress(address)));
      return () => {
        const isThere = navigation.getState().routes.at(-1)?.name === 'SelectRecipient';
        if (isThere) navigation.navigate(next);
      };
    },
  } as const;
}
