import { Sig } from 'app/chains/Sig';
import { useChainConfigById } from 'app/chains/ui/useChainConfigs';
import { useMemo } from 'react';

/** The id now of the asset that a screen was opened for: since then its network may have another address. */
export function useAssetId(openedFor: string): string {
  const asset = useMemo(() => Sig.unwrap(openedFor), [openedFor]);
  const network = useChainConfigById(asset?.chainConfigId ?? '');
  return asset && network ? Sig.craftOn(network, asset.salt, ...asset.supplemental) : openedFor;
}
