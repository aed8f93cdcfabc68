import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import { dateTime } from 'app/design-system/time/dateTime';
import type { PriceChart } from 'app/holdings/priceChartApi';
import { BigNumber } from 'bignumber.js';
import { type Ref, useImperativeHandle, useState } from 'react';
import { PriceChange } from './PriceChange';

type Points = PriceChart['prices'];

export interface ChartLabelsHandle {
  /** Speaks of this point, or of the latest one again. */
  show: (index?: number) => void;
}

/** What the price was, when, and by how much it had changed. A cursor that moves draws nothing but this. */
export function ChartLabels({ ref, points }: { ref: Ref<ChartLabelsHandle>; points: Points }) {
  const [touched, setTouched] = useState<{ points: Points; index: number }>();
  useImperativeHandle(ref, () => ({
    show: index => setTouched(index === undefined ? undefined : { points, index }),
  }));
  // A point of an earlier result says nothing about this one.
  const point = (touched?.points === points && points[touched.index]) || points.at(-1);
  const rate = useAppSelector(selectExchangeRate);
  const price = point && rate && new BigNumber(point.value).times(rate);
  return (
    <>
      <PrettyPrice variant="h4" height={38} acceptContinuousZerosAfterDot={4}>
        {price}
      </PrettyPrice>
      <View flexDirection="row" alignItems="center" gap="8" height={24} style={{ marginTop: -8 }}>
        <PriceChange from={points[0]?.value} to={point?.value} />
        <Text variant="body-s" color="text-subdued" fontVariant={['tabular-nums']}>
          {point && toTimeText(point.timestamp)}
        </Text>
      </View>
    </>
  );
}

/** How long ago, within the hour that it is; the date and the time otherwise. */
function toTimeText(timestamp: number): string {
  const time = dateTime(timestamp);
  return time.isSame(dateTime(), 'hour')
    ? time.fromNow()
    : time.format('MMM DD, YYYY [at] hh:mm A');
}
