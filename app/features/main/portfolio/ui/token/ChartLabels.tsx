import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { Text } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { SpringPreset } from 'app/design-system/motion/springs';
import { dateTime } from 'app/design-system/time/dateTime';
import type { PriceChart } from 'app/holdings/priceChartApi';
import { BigNumber } from 'bignumber.js';
import { createContext, memo, type Ref, use, useImperativeHandle, useState } from 'react';
import { FadeIn, FadeInRight } from 'react-native-reanimated';
import { PriceChange } from './PriceChange';

const { mass, damping, stiffness } = SpringPreset.common;
const PRICE_ENTERS = FadeIn.delay(100);
const REST_ENTERS = FadeInRight.delay(50)
  .springify()
  .mass(mass)
  .damping(damping)
  .stiffness(stiffness);

type Points = PriceChart['prices'];

export interface ChartLabelsHandle {
  /** Shows the price at this point, or the latest price if there is no index. */
  show: (index?: number) => void;
}

/** The first point of the range, and the point that the labels describe. */
const ShownPoints = createContext<{ first?: Points[number]; point?: Points[number] }>({});

/**
 * The price at a point, its time, and its change since the first point. Moving the cursor re-renders only these labels.
 */
export function ChartLabels({ ref, points }: { ref: Ref<ChartLabelsHandle>; points: Points }) {
  const [touched, setTouched] = useState<{ points: Points; index: number }>();
  useImperativeHandle(ref, () => ({
    show: index => setTouched(index === undefined ? undefined : { points, index }),
  }));
  // An index from earlier prices doesn't apply to the new ones.
  const point = (touched?.points === points && points[touched.index]) || points.at(-1);
  return (
    <ShownPoints value={{ first: points[0], point }}>
      <Places />
    </ShownPoints>
  );
}

/** Rendered only once: the labels inside read their point from the context. */
const Places = memo(function Places() {
  return (
    <>
      <ReanimatedView entering={PRICE_ENTERS}>
        <Price />
      </ReanimatedView>
      <ReanimatedView
        entering={REST_ENTERS}
        flexDirection="row"
        alignItems="center"
        gap="8"
        height={24}
        style={{ marginTop: -8 }}
      >
        <ChangeAndTime />
      </ReanimatedView>
    </>
  );
});

function Price() {
  const { point } = use(ShownPoints);
  const rate = useAppSelector(selectExchangeRate);
  return (
    <PrettyPrice variant="h4" height={38} acceptContinuousZerosAfterDot={4}>
      {point && rate && new BigNumber(point.value).times(rate)}
    </PrettyPrice>
  );
}

function ChangeAndTime() {
  const { first, point } = use(ShownPoints);
  return (
    <>
      <PriceChange from={first?.value} to={point?.value} />
      <Text variant="body-s" color="text-subdued" fontVariant={['tabular-nums']}>
        {point && toTimeText(point.timestamp)}
      </Text>
    </>
  );
}

/** Such as "5 minutes ago" in the current hour, and "May 04, 2026 at 03:15 PM" otherwise. */
function toTimeText(timestamp: number): string {
  const time = dateTime(timestamp);
  return time.isSame(dateTime(), 'hour')
    ? time.fromNow()
    : time.format('MMM DD, YYYY [at] hh:mm A');
}
