/*
 * Shows the tour as a row of pages as wide as the screen, with dots, a close button and a button
 * that goes on. The dots and the button don't set the page: they scroll the carousel, which
 * reports the page to `show`, and this updates the button's label and the dots. Swiping takes the
 * same path. Closing and finishing both mark the user as onboarded, but they lead to different
 * places.
 */
import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { setIsOnboarded } from 'app/core/settings/settingsSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, Text, useLayoutRectangle, View } from 'app/design-system';
import type { PictureProps } from 'app/design-system/drawing/Scene';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { type ComponentType, useRef, useState } from 'react';
import type { ViewProps } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ChainsPicture } from '../drawings/ChainsPicture';
import { EcosystemPicture } from '../drawings/EcosystemPicture';
import { SignInPicture } from '../drawings/mailPictures';
import { WelcomePicture } from '../drawings/WelcomePicture';
import { WalletPicture } from '../drawings/walletPictures';
import { PageDots } from '../introduction/PageDots';
import { Carousel, type CarouselHandle } from './Carousel';

interface Page {
  title: string;
  description: string;
  Picture: ComponentType<PictureProps>;
  /** The side length of the picture, as a fraction of the screen's height. */
  share: number;
}

const texts = appLabels.onboarding;
/**
 * The order here is the order of the tour. The dots take their names from the same array, so a new
 * entry gets its dot without further changes.
 */
const pages: Page[] = [
  { ...texts.welcome, Picture: WelcomePicture, share: 0.28 },
  { ...texts.assets, Picture: WalletPicture, share: 0.44 },
  { ...texts.apps, Picture: EcosystemPicture, share: 0.44 },
  { ...texts.ziveder, Picture: SignInPicture, share: 0.44 },
  { ...texts.multi, Picture: ChainsPicture, share: 0.44 },
];
/**
 * The index of the last page, 4 with these five. The button's label and its action both depend on
 * it.
 */
const LAST = pages.length - 1;
const DOT_MS = 180;

/** A tour of the features, for users who already have a wallet. */
export function Onboarding() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const { width } = useScreenDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const carousel = useRef<CarouselHandle>(null);
  const [page, setPage] = useState(0);
  // Follows `page`, but passes through the fractions between two pages, so the dots can move
  // gradually without a render for each step.
  const progress = useSharedValue(0);

  // One swipe can bring the same index many times, because the carousel reports on each scroll
  // event. Setting an unchanged page leaves the state as it is.
  const show = (index: number) => {
    setPage(index);
    progress.value = withTiming(index, { duration: DOT_MS });
  };
  // Leaves `page` alone: it changes once the scrolling has passed the middle between two pages.
  const goTo = (index: number) => carousel.current?.scrollToIndex({ index, animated: true });
  const close = () => {
    dispatch(setIsOnboarded(true));
    navigation.goBack();
  };
  const goOn = () => {
    // From page 3 this still scrolls to page 4; only on page 4 does the button finish the tour.
    if (page < LAST) return goTo(page + 1);
    dispatch(setIsOnboarded(true));
    // Goes to the portfolio wherever the tour was opened from, while `close` returns to the screen
    // before it.
    navigation.popTo('Home', { screen: 'Portfolio' });
  };
  return (
    <ScreenBox px="0" edges={[]}>
      <View position="absolute" left={24} top={top + 28} zIndex={1}>
        <CloseButton onPress={close} />
      </View>
      <Carousel
        ref={carousel}
        data={pages}
        itemWidth={width}
        containerWidth={width}
        itemGap={0}
        pagingEnabled
        CellRendererComponent={PageCell}
        // The keyboard's focus skips the pages, because keyboard users turn them with the dots.
        tabIndex={-1}
        onChangeIndex={show}
        renderItem={({ item }) => <TourPage {...item} width={width} />}
      />
      <View my="24">
        <PageDots names={pages.map(({ title }) => title)} progress={progress} onPress={goTo} />
      </View>
      <Button ml="20" mr="20" onPress={goOn}>
        {page === LAST ? commonLabel.done : commonLabel.continue}
      </Button>
      <View height={bottom + 20} />
    </ScreenBox>
  );
}

/** In browsers, a list that snaps wraps each page in a column, and the page has to grow to fill it. */
const PageCell = ({ style, onLayout, children }: ViewProps) => (
  <View style={[style, { flexGrow: 1, flexShrink: 1 }]} onLayout={onLayout}>
    {children}
  </View>
);

/**
 * Lays out one page: the texts take the height they need, and the picture's box gets the rest. The
 * box is measured after layout, and the picture is then drawn as a square that fits into it.
 */
function TourPage({ title, description, Picture, share, width }: Page & { width: number }) {
  const screenHeight = useScreenDimensions().height;
  // Until the first measurement, `room.width` is 0 and the screen's width stands in for the
  // height. On a screen of 400 by 800 with a share of 0.44, the side is first min(352, 400, 400) =
  // 352. If the box then turns out to be 300 high, the side becomes 300.
  const [room, measure] = useLayoutRectangle();
  // On a short screen, a long text leaves less height for the picture.
  const side = Math.min(share * screenHeight, width, room.width ? room.height : width);
  return (
    <View width={width}>
      <View flex={1} alignItems="center" justifyContent="center" aria-hidden onLayout={measure}>
        <View width={side} height={side} alignItems="center">
          <Picture width={side} />
        </View>
      </View>
      <Text variant="h4-strong" role="heading" textAlign="center" mx="20">
        {title}
      </Text>
      <Text variant="body-m" color="text-subdued" textAlign="center" mt="8" mx="20">
        {description}
      </Text>
    </View>
  );
}
