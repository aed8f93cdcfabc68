import { useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';

/** An entry may be `false`, which means that the asset is shown. */
function useMarked(marks: Record<string, boolean> | undefined): string[] {
  return useMemo(() => Object.keys(marks ?? {}).filter(sigId => marks?.[sigId]), [marks]);
}

/** The signature ids of the tokens that the current account hides. */
export function useIgnoreTokenIds(): string[] {
  const owner = useOwnerAddress();
  return useMarked(useAppSelector(state => state.portfolio.ignoreTokens[owner]));
}

/** The signature ids of the collections that the current account hides. */
export function useIgnoreCollectionIds(): string[] {
  const owner = useOwnerAddress();
  return useMarked(useAppSelector(state => state.portfolio.ignoreCollections[owner]));
}

export const useIsHideTinyAmount = () => useAppSelector(state => state.settings.hideTinyAmount);
export const useExcludeUnverified = () =>
  useAppSelector(state => state.settings.excludeUnverifiedAssets);
export const useIsEditingAssetList = () =>
  useAppSelector(state => state.portfolio.editingAssetList);
export const usePortfolioSegment = () => useAppSelector(state => state.portfolio.activeSegment);
