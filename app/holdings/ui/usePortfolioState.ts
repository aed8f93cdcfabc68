import { useAppSelector } from 'app/core/store/hooks';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { useMemo } from 'react';

/** The IDs that are marked with `true`. `false` means that the asset is shown. */
function useMarked(marks: Record<string, boolean> | undefined): string[] {
  return useMemo(() => Object.keys(marks ?? {}).filter(sigId => marks?.[sigId]), [marks]);
}

/** The `sigId`s of the tokens that are hidden for the current account. */
export function useIgnoreTokenIds(): string[] {
  const owner = useOwnerAddress();
  return useMarked(useAppSelector(state => state.portfolio.ignoreTokens[owner]));
}

/** The `sigId`s of the collections that are hidden for the current account. */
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
