import { Sig } from 'app/chains/Sig';
import { useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { isAddress } from 'kits/chains';
import { useEffect, useState } from 'react';
import { Field } from '../state/dexSlice';
import { useSelectDexToken } from './useDexForm';

/**
 * Fills the form when the screen opens, and when the current network changes: with the tokens that the
 * screen was opened for, or with that network's coin to be sold.
 */
export function useDexParams(params: MainParams['Dex']): void {
  const select = useSelectDexToken();
  const currentChainId = useCurrentChainConfig()?.chainId;
  const [{ sold, bought }] = useState(() => ({
    sold: craftId(params?.chainIdIn, params?.tokenInAddress),
    bought: craftId(params?.chainIdOut, params?.tokenOutAddress),
  }));
  useEffect(() => {
    select(Field.TokenIn, sold ?? craftId(currentChainId, NativeTokenAddress));
    select(Field.TokenOut, bought);
  }, [select, sold, bought, currentChainId]);
}

/** A token's id; nothing for what is no address, or on no known network. */
function craftId(chainId: number | undefined, address: string | undefined): string | undefined {
  if (!chainId || !address || !isAddress(address)) return undefined;
  try {
    return Sig.craft(chainId, address.toLowerCase());
  } catch {
    return undefined;
  }
}
