import type { EntitySet } from 'app/core/api/entitySet';

/**
 * Puts assets with the highest ranks first; of equal ones the next rank decides, and at last the order in
 * which they came. Of two records of one asset the first counts.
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
