import { selectSelectableChains } from 'app/chains/state/selectChains';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import { tryGetChainId } from 'kits/chains';
import { useEffect, useRef } from 'react';
import { useFormContext } from 'react-hook-form';
import { $networkForm, isBlockedOnPhones, type NetworkForm } from '../../rules/networkForm';

const PAUSE_MS = 500;

/**
 * Asks a typed node for its chain, and fills in what is known of that. What the user typed stays. `onBlocked`
 * hears of an address that phones don't open.
 */
export function useAutofill(onBlocked: () => void) {
  const { getValues, setValue } = useFormContext<NetworkForm>();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const fillEmpty = (name: keyof NetworkForm, text = '') => {
    if (!getValues(name)) setValue(name, text, { shouldValidate: true });
  };
  const fill = async (rpcUrl: string) => {
    const { data: url } = $networkForm.shape.rpcUrl.safeParse(rpcUrl);
    if (url === undefined) return;
    const chainId = await tryGetChainId(url);
    // Another address may stand there by now.
    if (getValues('rpcUrl') !== rpcUrl) return;
    if (chainId === undefined) {
      if (isBlockedOnPhones(url, device.isIOS)) onBlocked();
      return;
    }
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
  return (rpcUrl: string) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(fill, PAUSE_MS, rpcUrl);
  };
}
