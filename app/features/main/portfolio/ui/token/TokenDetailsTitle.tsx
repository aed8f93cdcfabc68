import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { ReanimatedText, useLayoutRectangle, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { ratioCalc, SCREEN_WIDTH } from 'app/design-system/screen/screenSizes';
import type { PriceChart } from 'app/holdings/priceChartApi';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { BigNumber } from 'bignumber.js';
import { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { PriceChange } from './PriceChange';
import { TITLE_ROW } from './TokenDetailsChart';

const SIDE = 20;
const CONTENT_WIDTH = SCREEN_WIDTH - 2 * SIDE;
const BADGE_SIZE = Math.min(ratioCalc(32), 36);
/** The space that the collapsed title leaves for the back button, on either side. */
const SPACE_BESIDE = 60;
const BLOCK_SCALE = 0.8;
const NAMES_SCALE = 0.75;
const MOST_OF_FIGURES = (SCREEN_WIDTH - 2 * SPACE_BESIDE) / BLOCK_SCALE;
const MOST_OF_SYMBOL = MOST_OF_FIGURES / NAMES_SCALE - BADGE_SIZE - 16;
/** The scroll offset at which the title has become part of the header. */
const COLLAPSED = 24;
const RISE = 76;

/**
 * Returns `from` while the title is expanded, `to` once it has collapsed, and values in between. It takes the offset as
 * a number, because a style only follows shared values that it reads itself.
 */
function mix(offset: number, from: number, to: number): number {
  'worklet';
  return interpolate(offset, [0, COLLAPSED], [from, to], 'clamp');
}

interface TokenDetailsTitleProps {
  token: FungibleToken;
  prices: PriceChart['prices'];
  contentOffset: ScrollOffset;
  headerHeight: number;
}

/** The token's logo and name. Scrolled away, they become a small header with symbol and price. */
export function TokenDetailsTitle({
  token,
  prices,
  contentOffset,
  headerHeight,
}: TokenDetailsTitleProps) {
  const [{ x: symbolStart }, measureNames] = useLayoutRectangle();
  const [{ width: symbolWidth }, measureSymbol] = useLayoutRectangle();
  const [{ width: figuresWidth }, measureFigures] = useLayoutRectangle();
  // Once collapsed, both rows are centred, and the symbol replaces the name.
  const figuresStart = (CONTENT_WIDTH - figuresWidth * BLOCK_SCALE) / 2;
  const namesStart = (figuresWidth - (symbolStart + symbolWidth) * NAMES_SCALE) / 2;
  const blockStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: mix(contentOffset.value, 0, figuresStart) },
      { translateY: mix(contentOffset.value, 0, -RISE) },
      { scale: mix(contentOffset.value, 1, BLOCK_SCALE) },
    ],
  }));
  const namesStyle = useAnimatedStyle(() => ({
    transform: [
      { translateX: mix(contentOffset.value, 0, namesStart) },
      { scale: mix(contentOffset.value, 1, NAMES_SCALE) },
    ],
  }));
  const nameStyle = useAnimatedStyle(() => ({ opacity: mix(contentOffset.value, 1, 0) }));
  const shownLater = useAnimatedStyle(() => ({ opacity: mix(contentOffset.value, 0, 1) }));
  return (
    <ReanimatedView
      position="absolute"
      top={headerHeight + TITLE_ROW.top}
      // The same `zIndex` as the header's. With a lower one, the header's backdrop would blur the title.
      zIndex={1}
      left={SIDE}
      height={TITLE_ROW.height}
      alignItems="flex-start"
      style={[{ pointerEvents: 'none', transformOrigin: 'left' }, blockStyle]}
    >
      <ReanimatedView
        flexDirection="row"
        alignItems="center"
        gap="8"
        style={[{ transformOrigin: 'left' }, namesStyle]}
      >
        <TokenBadge source={token.logoUrl} chainId={token.chainId} size={BADGE_SIZE} />
        <View justifyContent="center" onLayout={measureNames}>
          <ReanimatedText
            role="heading"
            variant="body-m-strong"
            numberOfLines={1}
            maxWidth={CONTENT_WIDTH - BADGE_SIZE - 16}
            style={nameStyle}
          >
            {token.name}
          </ReanimatedText>
          {/* Has its own width, because a short name leaves too little space for the symbol. */}
          <View position="absolute" flexDirection="row" width={MOST_OF_SYMBOL}>
            <ReanimatedText
              aria-hidden
              variant="body-m-strong"
              numberOfLines={1}
              flexShrink={1}
              onLayout={measureSymbol}
              style={shownLater}
            >
              {token.symbol}
            </ReanimatedText>
          </View>
        </View>
      </ReanimatedView>
      <ReanimatedView
        aria-hidden
        flexDirection="row"
        alignItems="flex-end"
        gap="8"
        height={18}
        maxWidth={MOST_OF_FIGURES}
        onLayout={measureFigures}
        style={shownLater}
      >
        <Figures prices={prices} />
      </ReanimatedView>
    </ReanimatedView>
  );
}

function Figures({ prices }: Pick<TokenDetailsTitleProps, 'prices'>) {
  const rate = useAppSelector(selectExchangeRate);
  const latest = prices.at(-1)?.value;
  if (latest === undefined) return null;
  return (
    <>
      <PrettyPrice
        variant="body-s"
        interpolateFractionDigits
        interpolateFractionDigitsBuffer={4}
        removeTrailingZeros
        minimum={1e-9}
      >
        {rate && new BigNumber(latest).times(rate)}
      </PrettyPrice>
      <PriceChange from={prices[0]?.value} to={latest} />
    </>
  );
}
