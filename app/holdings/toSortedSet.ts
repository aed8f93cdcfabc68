import type { EntitySet } from 'app/core/api/entitySet';

/**
 * Sorts assets by rank, the highest first. The next rank breaks a tie, and then the original order. If an asset occurs
 * twice, its first record counts.
 */
export function toSortedSet<Asset extends { sigId: string }>(
  assets: readonly Asset[],
  toRanks: (asset: Asset) => number[],
): EntitySet<Asset> {
  const entities: Record<string, Asset> = {};
  for (const asset of assets) entities[asset.sigId] ??= asset;
  const ranked = Object.values(entities).map(asset => ({ asset, ranks: toRanks(asset) }));
  ranked.sort((a, b) => {
    const decisive = a.ranks.findIndex((rank, index) => rank !== b.ranks[index]);
    if (decisive < 0) return 0;
    return Number(a.ranks[decisive]) > Number(b.ranks[decisive]) ? -1 : 1;
  });
  const items = ranked.map(({ asset }) => asset);
  return { ids: items.map(({ sigId }) => sigId), items, entities };
}
