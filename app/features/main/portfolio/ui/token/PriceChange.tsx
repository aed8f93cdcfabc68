import { AssetPercentChange, percentChangeCalc } from 'app/amounts/AssetPercentChange';

/** The change of a price in per cent. Renders nothing if the change is unknown. */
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
