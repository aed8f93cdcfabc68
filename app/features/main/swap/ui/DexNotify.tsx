/*
 * Shows the progress of a swap in a banner and makes room for it in the screen. The message comes
 * from the store, completed by a waiting text if nothing has been heard for long. Once the banner
 * is laid out, its measured height goes to the shared value room, which unfolds the banner's own
 * box here and moves the content in the screen that owns the value. When the message goes, the
 * measured height falls to 0 and both fold back.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { ScrollView, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { XCircle } from 'app/design-system/icons/XCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { AnimatedChangeText } from 'app/design-system/motion/AnimatedChangeText';
import { DotLoader } from 'app/design-system/shimmer/DotLoader';
import { SLOW_NETWORK_MS, useLongWait } from 'app/design-system/time/waiting';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';
import {
  FadeInUp,
  FadeOutUp,
  type SharedValue,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated';
import type { ProgressMessage } from '../rules/toProgressMessage';

const label = appLabels.dexProgress;

const DURATION = 300;
/**
 * Takes as long as the change of room, so that the banner and the content below move together.
 */
const ENTERING = FadeInUp.duration(DURATION);
const EXITING = FadeOutUp.duration(DURATION);
const SPACE_BELOW = 20;

interface DexNotifyProps {
  top: number;
  /** The banner's present height. The content below moves down by that. */
  room: SharedValue<number>;
}

/** The banner that shows a swap's progress. It covers nothing, because a swap on a slow chain takes minutes. */
export function DexNotify({ top, room }: DexNotifyProps) {
  const progress = useAppSelector(({ dex }) => dex.progress);
  // Needed because `progress` is still empty while the swap is simulated. That may take long, too.
  const isInProgress = useAppSelector(({ dex }) => dex.handlingQuote);
  // Silent means that the swap runs but there is neither a result nor a description to show. A
  // title alone still counts as silent.
  const isSilent = isInProgress && !progress?.outcome && !progress?.description;
  const isSlow = useLongWait(isSilent, SLOW_NETWORK_MS);
  // The order of the spread matters: the title of progress replaces the default one, and the
  // waiting text comes last. While progress is empty, the spread adds nothing and the default
  // title stays.
  const message =
    isSilent && isSlow
      ? { title: label.swapping, ...progress, description: label.waiting }
      : progress;
  const unfolded = useAnimatedStyle(() => ({ height: room.value }));
  // Measures the inner view, which is positioned absolutely and so keeps its natural height while
  // the outer box is still folded and clips it.
  const makeRoom = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // A banner 60 high gets 60 + 20 = 80. A height of 0 stays 0, because the space below is added
    // only to a real height; otherwise a gap of 20 would remain without a banner.
    room.value = withTiming(height && height + SPACE_BELOW, { duration: DURATION });
  };
  return (
    <ReanimatedView
      role="status"
      position="absolute"
      left={0}
      right={0}
      zIndex={2}
      overflow="hidden"
      style={[styles.place, { top }, unfolded]}
    >
      <Announced content={message && toText(message)} />
      <View position="absolute" top={0} left={20} right={20} onLayout={makeRoom}>
        {message && <Banner {...message} />}
      </View>
    </ReanimatedView>
  );
}

/**
 * The text to announce. The full stop separates title and description, where the banner has them
 * on two lines.
 */
const toText = ({ title, description }: ProgressMessage) =>
  description ? `${title}. ${description}` : title;

/**
 * Stays mounted from one message to the next, so only its texts change and the entering animation
 * plays once. Long descriptions scroll, because the height ends at 320.
 */
const Banner = ({ outcome, title, description, isLast }: ProgressMessage) => (
  <ReanimatedView
    entering={ENTERING}
    // While the swap is in progress, the banner disappears only with its screen. A browser would play the animation
    // above the next screen.
    exiting={isLast ? EXITING : undefined}
    flexDirection="row"
    alignItems="center"
    gap="12"
    p="16"
    minHeight={60}
    maxHeight={320}
    borderRadius="16"
    backgroundColor="surface-neutral-subdued"
  >
    {outcome === 'success' && <CheckCircle weight="fill" color="icon-success" size={32} />}
    {outcome === 'failure' && <XCircle weight="fill" color="icon-critical" size={32} />}
    {!outcome && <DotLoader size={6} />}
    <View flex={1}>
      <AnimatedChangeText variant="body-m-strong" numberOfLines={1}>
        {title}
      </AnimatedChangeText>
      {description && (
        <ScrollView>
          <AnimatedChangeText variant="body-s" color="text-subdued">
            {description}
          </AnimatedChangeText>
        </ScrollView>
      )}
    </View>
  </ReanimatedView>
);

/**
 * The box itself lets touches through to what lies behind, while the banner inside can still be
 * scrolled.
 */
const styles = StyleSheet.create({
  place: { pointerEvents: 'box-none' },
});
