/*
 * Finds one activity by `sigId` in the loaded lists and lays it out as a headline, its parties and
 * its transaction data, with a link to the block explorer. The outer component settles which
 * record to show, also when the record vanishes from the list while the screen is open; the parts
 * below it render that record as they get it. The text from `useWait` is obtained in one place and
 * passed down, so that headline and transaction data agree on whether the activity is waiting.
 */
import { type RouteProp, useIsFocused, useRoute } from '@react-navigation/native';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { AdaptiveHeader, useAdaptiveHeaderHeight } from 'app/design-system/header/AdaptiveHeader';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { ArrowSquareOut } from 'app/design-system/icons/ArrowSquareOut';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Info } from 'app/design-system/icons/Info';
import { Lightning } from 'app/design-system/icons/Lightning';
import { XCircle } from 'app/design-system/icons/XCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { formatDateTime } from 'app/design-system/time/formatDateTime';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import type { ActivityRecord } from 'app/transactions/activity/ActivityRecord';
import { getLogos, nameActivity, nameKind } from 'app/transactions/activity/describeActivity';
import type { LocalActivity } from 'app/transactions/activity/localActivitiesSlice';
import { PairTokenBadge } from 'app/transactions/activity/ui/PairTokenBadge';
import { useActivity } from 'app/transactions/activity/ui/useActivities';
import { useWait } from 'app/transactions/activity/ui/useWait';
import { wasRemovedUnsent } from 'app/transactions/sending/sentFromHere';
import { isAddress } from 'kits/chains';
import { useEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ActivityParties } from './ActivityParties';
import { ActivityTransaction } from './ActivityTransaction';
import { AdaptiveFooter } from './AdaptiveFooter';

const label = appLabels.activity;

/** The details of one activity. They come from a list that has loaded already: only prices and names are fetched. */
export function ActivityDetails() {
  const {
    sigId,
    chainId,
    tokenAddress = '',
  } = useRoute<RouteProp<MainParams, 'ActivityDetails'>>().params;
  const navigation = useCompositedMainNavigation();
  // Both values are needed to look in a token's own list. If the chain is missing or the address
  // is invalid, the lookup gets no token.
  const isOfToken = chainId !== undefined && isAddress(tokenAddress);
  const known = useActivity(sigId, isOfToken ? { chainId, tokenAddress } : undefined);
  // Keeps the last record that was found. This device's own record is deleted soon after the server lists the activity.
  // The list that this screen reads, such as a token's, may not contain the activity yet.
  const [last, setLast] = useState(known);
  // Setting state during render makes React render again at once, before the old record reaches
  // the screen. The comparison is by reference and ends the loop when both are the same object, so
  // `useActivity` must not build a new object on each call.
  if (known && known !== last) setLast(known);
  // If the route changes to another `sigId`, the record kept from the previous one must not be
  // shown for it.
  const activity = last?.sigId === sigId ? last : undefined;
  // Counts only while the screen has focus, so that a screen underneath another one does not show
  // the message or navigate back. It is evaluated again when focus returns.
  const isLost = useIsFocused() && !activity;
  useEffect(() => {
    if (!isLost) return;
    Toast.arise({ content: label.notFound, intent: 'warning' });
    navigation.goBack();
  }, [isLost, navigation]);
  if (!activity) return null;
  // A record that has left the list without being sent is shown as dropped. The status is set on a
  // copy, so the record kept in `last` stays as it was found.
  const isRefused = !known && wasRemovedUnsent(activity);
  return <Details activity={isRefused ? { ...activity, receiptStatus: 'dropped' } : activity} />;
}

/** Includes a space below the button, even if the screen has no bottom inset. */
const useFooterHeight = () => 68 + Math.max(useSafeAreaInsets().bottom, 16);

function Details({ activity }: { activity: LocalActivity }) {
  const contentOffset = useSharedValue(0);
  const paddingTop = useAdaptiveHeaderHeight();
  // The content can scroll until it ends 32 above the footer. With a bottom inset of 34 this gives
  // 68 + 34 + 32 = 134; with no inset the minimum of 16 applies, which gives 116.
  const paddingBottom = useFooterHeight() + 32;
  const wait = useWait(activity);
  return (
    <ScreenBox px="0" edges={[]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          contentOffset.value = nativeEvent.contentOffset.y;
        }}
        style={clearOfBars({ paddingTop, paddingBottom })}
        contentContainerStyle={{ gap: 24, paddingTop, paddingBottom }}
      >
        <Headline activity={activity} wait={wait} />
        <ActivityParties activity={activity} />
        <ActivityTransaction activity={activity} isWaiting={wait !== undefined} />
      </ScrollView>
      <AdaptiveHeader contentOffset={contentOffset} px="16" />
      <ExplorerButton activity={activity} contentOffset={contentOffset} />
    </ScreenBox>
  );
}

const BADGE_SIZE = 64;

function Headline({ activity, wait }: { activity: LocalActivity; wait?: string }) {
  // In seconds, hence the factor 1000 below: 1,700,000,000 becomes 1,700,000,000,000 milliseconds.
  // An activity without block info shows no time.
  const time = activity.blockInfo?.blockTimestamp;
  // `hasNeverLeft` takes precedence over the waiting text here, although the line above the title
  // still says that the activity waits.
  const note = activity.hasNeverLeft ? label.neverLeft : wait;
  return (
    <View alignItems="center" px="16" gap="4">
      <Picture activity={activity} />
      <Text variant="body-m-strong" color="text-subdued" mt="12">
        {wait ? label.waiting : nameKind(activity)}
      </Text>
      <Text role="heading" variant="h4" textAlign="center" alignSelf="stretch">
        {nameActivity(activity)}
      </Text>
      <View flexDirection="row" alignItems="center" gap="4">
        <Outcome activity={activity} />
        {time !== undefined && (
          <Text variant="body-s" color="text-subdued">
            {formatDateTime(time * 1000)}
          </Text>
        )}
      </View>
      {note && (
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {note}
        </Text>
      )}
    </View>
  );
}

function Picture({ activity }: { activity: ActivityRecord }) {
  const { chainId, txKind } = activity;
  // The defaults let a swap with a missing logo still pass two strings to the pair badge. For
  // other kinds, a missing first logo leads to the lightning icon.
  const [first = '', second = ''] = getLogos(activity);
  if (txKind === 'swap') {
    return <PairTokenBadge sources={[first, second]} size={BADGE_SIZE} sideBySide={{ chainId }} />;
  }
  if (first) return <TokenBadge source={first} size={BADGE_SIZE} chainId={chainId} />;
  return (
    <View
      width={BADGE_SIZE}
      height={BADGE_SIZE}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      backgroundColor="surface-neutral"
    >
      <Lightning size={32} weight="fill" color="icon-subdued" />
    </View>
  );
}

/**
 * Keyed by the `receiptStatus` values that `Outcome` does not handle itself. `as const` keeps the
 * colors as literal types instead of plain strings.
 */
const OUTCOMES = {
  succeed: {
    text: label.succeeded,
    color: 'text-success',
    icon: <CheckCircle size={16} weight="fill" color="icon-success" />,
  },
  failed: {
    text: label.failed,
    color: 'text-critical',
    icon: <XCircle size={16} weight="fill" color="icon-critical" />,
  },
  dropped: {
    text: label.dropped,
    color: 'text-warning',
    icon: <Info size={16} color="icon-warning" />,
  },
} as const;

function Outcome({ activity: { receiptStatus } }: { activity: ActivityRecord }) {
  if (receiptStatus === 'processing') {
    return <CircleIndicator accessible size={16} aria-label={label.waiting} />;
  }
  // A confirmed activity, or one without a status, shows just its time. A status that gets past
  // this line needs an entry in `OUTCOMES`, or the destructuring throws.
  if (!receiptStatus || receiptStatus === 'confirmed') return null;
  const { text, color, icon } = OUTCOMES[receiptStatus];
  return (
    <>
      {icon}
      <Text variant="body-s" color={color}>
        {text}
      </Text>
      <Text color="text-on-disable">•</Text>
    </>
  );
}

interface ExplorerButtonProps {
  activity: ActivityRecord;
  contentOffset: ScrollOffset;
}

/** Opens the transaction in the chain's block explorer. Renders nothing if there is none. */
function ExplorerButton({ activity: { chainId, txHash }, contentOffset }: ExplorerButtonProps) {
  const height = useFooterHeight();
  const { explorerUrl = '', isCustom } = useChainConfigByChainId(chainId) ?? {};
  // Trailing slashes are cut first, so an explorer URL that ends in none, one or two slashes gives
  // the same link. Without an explorer the result starts with `/tx/`, a relative path that
  // `canParse` rejects, and the button is not rendered.
  const url = `${explorerUrl.replace(/\/+$/, '')}/tx/${txHash}`;
  if (!URL.canParse(url)) return null;
  const open = () => {
    trackClick(TrackingCategory.Activity, 'View activity on Explorer', {
      chain: chainId,
      // The URL of a custom network's explorer is private, and may contain an API key.
      url: isCustom ? undefined : url,
    });
    LittleBrowser.open(url);
  };
  return (
    <AdaptiveFooter
      height={height}
      contentOffset={contentOffset}
      px="20"
      pt="16"
      backgroundColor="surface-default"
    >
      <Button variant="subtle" suffixIcon={<ArrowSquareOut size={18} />} onPress={open}>
        {label.details.explorer}
      </Button>
    </AdaptiveFooter>
  );
}
