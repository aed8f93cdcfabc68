import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import type { MainParams } from 'app/core/navigation/routes';
import { useAppSelector } from 'app/core/store/hooks';
import { isAddress } from 'kits/chains';
import { useLayoutEffect, useState } from 'react';
import { Field } from '../state/dexSlice';
import { useSelectDexToken } from './useDexForm';

/**
 * Fills in the form when the screen opens, and again when the current network changes: with the tokens for which the
 * screen was opened. Without a token to sell, the network's native coin is sold.
 *
 * Returns whether the form is filled in. Until then, it holds the tokens of the last visit, which must not be shown.
 */
export function useDexParams(params: MainParams['Dex']): boolean {
  const select = useSelectDexToken();
  const [given] = useState(params);
  const [isFilled, setFilled] = useState(false);
  const networkId = useAppSelector(state => state.chainConfigs.currentConfigId);
  useLayoutEffect(() => {
    const coin = craftId(getChainConfigById(networkId)?.chainId, NativeTokenAddress);
    select(Field.TokenIn, craftId(given?.chainIdIn, given?.tokenInAddress) ?? coin);
    select(Field.TokenOut, craftId(given?.chainIdOut, given?.tokenOutAddress));
    setFilled(true);
  }, [select, given, networkId]);
  return isFilled;
}

/** A token's id. `undefined` if the address is invalid or the network is unknown. */
function craftId(chainId: number | undefined, address: string | undefined): string | undefined {
  if (!chainId || !address || !isAddress(address)) return undefined;
  try {
    return Sig.craft(chainId, address.toLowerCase());
  } catch {
    return undefined;
  }
}
