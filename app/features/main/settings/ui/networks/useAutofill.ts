/*
 * Turns typed URL text into a delayed request for the chain ID, and writes the answer into the
 * surrounding form. Each new text restarts the effect, whose cleanup cancels the timer and
 * discards a late answer. Faults go to the caller through `onFault`.
 */
import { selectSelectableChains } from 'app/chains/state/selectChains';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { tryGetChainId } from 'kits/chains';
import { useEffect, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { $networkForm, isBlockedOnPhones, type NetworkForm } from '../../rules/networkForm';
import type { NetworkFault } from '../../state/saveCustomNetwork';

const PAUSE_MS = 500;
const RETRY_MS = 3000;

/**
 * Fetches the chain ID from the typed node, and fills the other empty fields with what is known of that chain. If the
 * node doesn't respond, it tries again until the URL changes.
 */
export function useAutofill(onFault: (fault: NetworkFault) => void) {
  const { getValues, setValue } = useFormContext<NetworkForm>();
  const [typed, setTyped] = useState('');

  useEffect(() => {
    // Text that fails the schema's URL rule yields no data, so half-typed input starts no request.
    const { data: url } = $networkForm.shape.rpcUrl.safeParse(typed);
    if (url === undefined) return undefined;
    // Clearing the timer can't stop a request that is already under way. This flag makes `fill`
    // drop its answer, which belongs to an older URL.
    let isWanted = true;
    const fillEmpty = (name: keyof NetworkForm, text = '') => {
      if (!getValues(name)) setValue(name, text, { shouldValidate: true });
    };
    const fill = async (wasSilent = false) => {
      const chainId = await tryGetChainId(url);
      if (!isWanted) return;
      if (chainId === 'silent') {
        onFault({ rpcUrl: appLabels.requestErrors.unprepared });
        // The last argument becomes `wasSilent` in the next run, so a node that answers after all
        // gets its fault cleared.
        timer = setTimeout(fill, RETRY_MS, true);
        return;
      }
      if (wasSilent) onFault({});
      if (chainId === undefined) {
        const { notSecureError } = appLabels.addEditCustomRpc.rpcUrl;
        if (isBlockedOnPhones(url, device.isIOS)) onFault({ rpcUrl: notSecureError });
        return;
      }
      // Unlike the fields below, this one is overwritten even if filled.
      setValue('chainId', String(chainId), { shouldValidate: true });
      const known = selectSelectableChains(store.getState()).find(
        config => config.chainId === chainId && !config.isCustom,
      );
      if (!known) return;
      const { customName } = appLabels.addEditCustomRpc;
      fillEmpty('networkName', appLabels.formatString(customName, known.displayName));
      fillEmpty('currencySymbol', known.nativeToken.symbol);
      fillEmpty('blockExplorerUrl', known.explorerUrl);
    };
    let timer = setTimeout(fill, PAUSE_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [typed, getValues, setValue, onFault]);

  return setTyped;
}
