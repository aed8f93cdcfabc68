/*
 * Shows the slides in a horizontal pager with dots and a button below. The scroll position is the
 * single source of truth: the scroll handler writes it to `progress`, from which the slides, the
 * dots and the button work out the current page. Dots and button only ask the pager to scroll, and
 * `progress` follows from the scroll events. Closing the screen and continuing from the last slide
 * both end in `leave`.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { useAuthNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { BackwardLayer, Button, ScreenBox, View } from 'app/design-system';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { useSettled } from 'app/design-system/time/waiting';
import { palette } from 'app/design-system/tokens/palette';
import { useId } from 'react';
import Animated, {
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated';
import { Circle, Defs, RadialGradient, Stop, Svg } from 'react-native-svg';
import { scheduleOnUI } from 'react-native-worklets';
import { setIntroduced } from '../../state/introductionSlice';
import { FeatureItem, slides } from './FeatureItem';
import { DOT_SIZE, PageDots } from './PageDots';

/** Slides about the wallet's features, shown once per install. */
export function GeneralIntroduction() {
  const navigation = useAuthNavigation();
  const dispatch = useAppDispatch();
  const { width } = useWindowDimensions();
  const pages = useAnimatedRef<Animated.ScrollView>();
  const progress = useSharedValue(0);
  // Turns the offset into a page index with a fraction: at a width of 400, an offset of 600 gives
  // 1.5. As a shared value, it changes without rendering this component again.
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    progress.value = contentOffset.x / width;
  });

  // The other slides and the dots are rendered later, so that the first slide appears sooner.
  const isSettled = useSettled();

  const goTo = (index: number) => {
    // Reanimated's `scrollTo` works only on the UI thread, so the call is scheduled there.
    scheduleOnUI(() => {
      scrollTo(pages, index * width, 0, true);
    });
  };
  // `replace` takes the slides out of the stack, so going back from the next screen doesn't return
  // to them.
  const leave = () => {
    navigation.replace('Welcome');
    dispatch(setIntroduced(true));
  };
  const goOn = () => {
    // Rounding gives the nearest page, even in the middle of a swipe. With four slides, 1.4 leads
    // to page 2, while 3 gives 4, which is past the end, so the user leaves.
    const next = Math.round(progress.value) + 1;
    if (next < slides.length) goTo(next);
    else leave();
  };

  return (
    <ScreenBox px="0" backwardLayers={<TopGradient />}>
      <View px="20" zIndex={1}>
        <TopHeader prefixButton={<CloseButton onPress={leave} />} />
      </View>
      <Animated.ScrollView
        ref={pages}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        // The keyboard's focus skips the pages, because keyboard users turn them with the dots.
        tabIndex={-1}
        style={{ flex: 1 }}
      >
        {slides.map((slide, index) =>
          index === 0 || isSettled ? (
            <FeatureItem
              key={slide.title}
              {...slide}
              index={index}
              width={width}
              progress={progress}
            />
          ) : (
            <View key={slide.title} width={width} />
          ),
        )}
      </Animated.ScrollView>
      <View mt="16" mb="24" height={DOT_SIZE}>
        {isSettled && (
          <PageDots names={slides.map(({ title }) => title)} progress={progress} onPress={goTo} />
        )}
      </View>
      <Button ml="20" mr="20" mb="16" onPress={goOn}>
        {commonLabel.continue}
      </Button>
    </ScreenBox>
  );
}

/** A light from above the screen. */
function TopGradient() {
  const { width } = useWindowDimensions();
  // The circle's fill refers to the gradient by this id, so it has to differ from the ids of other
  // gradients.
  const light = useId();
  // With the offsets below, a width of 400 gives a square of 520 from -100 to 420 across and from
  // -240 to 280 down. Only the lower part of the circle shows, with its centre left of the middle.
  const size = 1.3 * width;
  return (
    <BackwardLayer
      position="absolute"
      top={-0.6 * width}
      left={-0.25 * width}
      width={size}
      height={size}
    >
      <Svg width={size} height={size} viewBox="0 0 100 100">
        <Defs>
          <RadialGradient id={light} cx="0.5" cy="0.5" r="0.5">
            <Stop offset="0" stopColor={palette['blue-5']} stopOpacity="0.55" />
            <Stop offset="0.5" stopColor={palette['blue-6']} stopOpacity="0.22" />
            <Stop offset="1" stopColor={palette['blue-6']} stopOpacity="0" />
          </RadialGradient>
        </Defs>
        <Circle cx="50" cy="50" r="50" fill={`url(#${light})`} />
      </Svg>
    </BackwardLayer>
  );
}
