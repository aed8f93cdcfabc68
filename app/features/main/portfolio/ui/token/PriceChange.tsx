import { AssetPercentChange, percentChangeCalc } from 'app/amounts/AssetPercentChange';

/** By how much a price has changed. Nothing while that can't be told. */
export function PriceChange({ from, to }: { from?: number; to?: number }) {
  const change = percentChangeCalc(to, from);
  if (change === null || !Number.isFinite(change)) return null;
  return (
    <AssetPercentChange
      value={change}
      stonk={change > 0}
      indicatorSize={14}
      minimumFractionDigits={2}
      labelProps={{ variant: 'body-s' }}
    />
  );
}
