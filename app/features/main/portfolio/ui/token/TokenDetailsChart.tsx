/*
 * Lays out the price labels, the line chart and the time range bar, and picks what fills the
 * chart's place. On the first load, shimmers stand in for labels and chart; during a later fetch
 * an indicator replaces the chart, while the labels keep the prices they were given. Touching the
 * chart reports an index, which goes to the labels through a ref, so this component and the chart
 * don't re-render as the cursor moves.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { Button, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { TokenColorListener, useTokenImbued } from 'app/holdings/logoColor/TokenColorListener';
import type { PriceChart } from 'app/holdings/priceChartApi';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { ChainId } from 'kits/chains';
import { useRef } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { ChartLabels, type ChartLabelsHandle } from './ChartLabels';
import { type TimeRange, TimeRangeBar } from './TimeRangeBar';
import { TokenDetailsLineChart } from './TokenDetailsLineChart';

/** Space for the token's logo and name, which float above the list. */
export const TITLE_ROW = { top: 18, height: 40 };

/**
 * At a width of 390, the chart is 0.4 * 390 + 70 = 226 high.
 */
const SHARE_OF_WIDTH = 0.4;
const ADDED_HEIGHT = 70;
/** The labels come a moment after the chart. */
const LABELS_FADE = { delay: 200, duration: 300 };

interface PriceHistory {
  /** The prices of the last response. Empty after a failure. */
  prices: PriceChart['prices'];
  /**
   * True while there is nothing to show yet. With earlier prices at hand, a refresh or a change of
   * range sets only `isFetching`.
   */
  isLoading: boolean;
  isFetching: boolean;
  /** Fetches the prices again. Only set after a failure. */
  retry?: () => void;
}

interface TokenDetailsChartProps {
  token: FungibleToken;
  history: PriceHistory;
  timeRange: TimeRange;
  onChangeTimeRange: (timeRange: TimeRange) => void;
}

/** The token's price over time. */
export function TokenDetailsChart({
  token,
  history,
  timeRange,
  onChangeTimeRange,
}: TokenDetailsChartProps) {
  const { prices, isLoading } = history;
  // Null until the labels mount after loading, hence the optional calls below.
  const labels = useRef<ChartLabelsHandle>(null);
  return (
    <View>
      <View height={56} style={{ marginTop: TITLE_ROW.top + TITLE_ROW.height + 10 }}>
        {!isLoading && (
          <View px="20">
            <ChartLabels ref={labels} points={prices} />
          </View>
        )}
        <LoadingLayer isLoading={isLoading} fade={LABELS_FADE} px="20" gap="4">
          <Shimmer initialLayout={{ width: 120, height: 34 }} />
          <Shimmer initialLayout={{ width: 180, height: 18 }} />
        </LoadingLayer>
      </View>
      <ChartArea
        token={token}
        history={history}
        onMove={useLatestHandler((index: number) => labels.current?.show(index))}
        onRelease={useLatestHandler(() => labels.current?.show())}
      />
      {token.chainId === ChainId.KESTREL && <TokenColorListener {...token} />}
      <View px="20">
        <TimeRangeBar timeRange={timeRange} onChange={onChangeTimeRange} />
      </View>
    </View>
  );
}

interface ChartAreaProps {
  token: FungibleToken;
  history: PriceHistory;
  onMove: (index: number) => void;
  onRelease: () => void;
}

function ChartArea({
  token,
  history: { prices, isLoading, isFetching, retry },
  onMove,
  onRelease,
}: ChartAreaProps) {
  const { width } = useWindowDimensions();
  const height = SHARE_OF_WIDTH * width + ADDED_HEIGHT;
  const color = useTokenImbued(token.chainId, token.address);
  // The order matters: while fetching, `prices` may still be those of the last range, so that
  // check comes before the one for prices.
  const draw = () => {
    // The shimmer below covers this case.
    if (isLoading) return null;
    // This unmounts the line chart, whose cleanup calls `onRelease`, so the labels return to the
    // latest price.
    if (isFetching) {
      return (
        <ReanimatedView entering={FadeIn}>
          <CircleIndicator size={24} />
        </ReanimatedView>
      );
    }
    // A single price can't make a line: the chart divides its width by the number of prices minus
    // one, which would be 0.
    if (prices.length > 1) {
      return (
        <TokenDetailsLineChart
          prices={prices}
          width={width}
          height={height}
          imbuedColor={color}
          onCurrentIndexChange={onMove}
          onEnded={onRelease}
        />
      );
    }
    return (
      <ReanimatedView entering={FadeIn} alignItems="center">
        <Text color="text-subdued" textAlign="center">
          {appLabels.tokenDetails.noPrices}
        </Text>
        {retry && (
          <Button variant="subtle" size="small" mt="16" onPress={retry}>
            {appLabels.failure.tryAgain}
          </Button>
        )}
      </ReanimatedView>
    );
  };
  // The height is the same in each state, so the content below doesn't jump when one replaces
  // another.
  return (
    <View height={height} mt="12" alignItems="center" justifyContent="center">
      {draw()}
      <LoadingLayer isLoading={isLoading} py="8">
        <Shimmer initialLayout={{ width, height: height - 16 }} />
      </LoadingLayer>
    </View>
  );
}
