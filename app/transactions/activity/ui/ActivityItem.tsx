/*
 * Draws one row of the activity list: a badge, then a title with a signed amount, and below them a
 * status line with the time. `ActivityItem` hands the whole record to three helpers, and each
 * derives its own part from it. The badge follows `receiptStatus`, the status line also asks
 * `useWait` whether the network is slow to answer, and the amount follows `txKind`.
 */
import { useIsFocused } from '@react-navigation/native';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { Text, View } from 'app/design-system';
import { ReanimatedView, type ViewProps } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Info } from 'app/design-system/icons/Info';
import { Lightning } from 'app/design-system/icons/Lightning';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { ListRowLayout } from 'app/design-system/layout/ListRowLayout';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { memo, type ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import type { ActivityRecord } from '../ActivityRecord';
import { describeParties, getAmounts, getLogos, hasMovedAssets } from '../describeActivity';
import { quoteLabel } from '../quoteLabel';
import { PairTokenBadge } from './PairTokenBadge';
import { useWait } from './useWait';

/**
 * The list computes its row positions from this number instead of measuring rows, so both lines of
 * text, at least 20 and 16 high, must fit in it.
 */
export const ACTIVITY_ITEM_HEIGHT = 64;

interface ActivityItemProps {
  activity: ActivityRecord;
  onPress: (activity: ActivityRecord) => void;
}

/**
 * `memo` skips a render while `activity` and `onPress` are the same references. A parent that
 * passes a new `onPress` function each time loses this.
 */
export const ActivityItem = memo(function ActivityItem({ activity, onPress }: ActivityItemProps) {
  const { decodedLabel, blockInfo } = activity;
  // In seconds, hence the factor of 1000 below. The check there is for `undefined`, so a timestamp
  // of 0 still counts as a time.
  const time = blockInfo?.blockTimestamp;
  return (
    <StyledTouchableOpacity
      height={ACTIVITY_ITEM_HEIGHT}
      px="12"
      flexDirection="row"
      alignItems="center"
      backgroundColor="surface-secondary-default"
      borderRadius="card"
      hitSlop={0}
      onPress={() => onPress(activity)}
    >
      <ActivityBadge activity={activity} />
      <View flex={1} pl="8" gap="2">
        <ListRowLayout.Container minHeight={20}>
          <ListRowLayout.Left>
            <Text variant="body-m-strong" numberOfLines={1}>
              {quoteLabel(decodedLabel) || FallbackString}
            </Text>
          </ListRowLayout.Left>
          <ListRowLayout.Right>
            <SignedAmount activity={activity} />
          </ListRowLayout.Right>
        </ListRowLayout.Container>
        <ListRowLayout.Container minHeight={16}>
          <ListRowLayout.Left>
            <StatusLine activity={activity} />
          </ListRowLayout.Left>
          <ListRowLayout.Right>
            <Text variant="body-xs" color="text-subdued" fontVariant={['tabular-nums']}>
              {time === undefined
                ? FallbackString
                : formatDateTime(time * 1000, DateTimeFormat.TIME_WITHOUT_SECOND)}
            </Text>
          </ListRowLayout.Right>
        </ListRowLayout.Container>
      </View>
    </StyledTouchableOpacity>
  );
});

const BADGE_SIZE = 32;

/**
 * Shows the status of a pending, confirmed, dropped or failed transaction. Any other transaction shows the logos of its
 * assets.
 */
function ActivityBadge({ activity }: { activity: ActivityRecord }) {
  // `succeed` has no case of its own and so reaches the logos: the check mark belongs to
  // `confirmed` alone.
  switch (activity.receiptStatus) {
    case 'processing':
      return (
        <Badge>
          <WaitingIndicator />
        </Badge>
      );
    case 'confirmed':
      return (
        <Badge>
          <ReanimatedView entering={FadeIn}>
            <CheckCircle size={30} weight="fill" color="icon-success" />
          </ReanimatedView>
        </Badge>
      );
    case 'dropped':
      return (
        <Badge style={{ backgroundColor: '#63471D' }}>
          <Info size={16} color="icon-warning" />
        </Badge>
      );
    case 'failed':
      return (
        <Badge backgroundColor="surface-critical-subdued">
          <X size={16} color="icon-on-critical-plain" />
        </Badge>
      );
    default: {
      const logos = getLogos(activity);
      // At most two logos are drawn: one makes a plain badge, two make a pair. Without a first
      // logo, the lightning icon takes their place.
      const [first, second] = logos;
      if (first === undefined || logos.includes('')) {
        return (
          <Badge>
            <Lightning size={16} weight="fill" color="icon-subdued" />
          </Badge>
        );
      }
      return second === undefined ? (
        <TokenBadge source={first} size={BADGE_SIZE} />
      ) : (
        <PairTokenBadge sources={[first, second]} size={BADGE_SIZE} />
      );
    }
  }
}

/** Renders nothing behind other screens: the spinner would keep animating there. */
const WaitingIndicator = () =>
  useIsFocused() && <CircleIndicator size={18} aria-label={appLabels.activity.waiting} />;

/**
 * `props` are spread last, so a `backgroundColor` from the caller replaces the neutral one. The
 * dropped badge sets its colour through `style` instead.
 */
const Badge = ({ children, ...props }: ViewProps & { children: ReactNode }) => (
  <View
    width={BADGE_SIZE}
    height={BADGE_SIZE}
    alignItems="center"
    justifyContent="center"
    borderRadius="circle"
    backgroundColor="surface-neutral-subdued"
    {...props}
  >
    {children}
  </View>
);

const WAITING = { text: appLabels.activity.waiting, color: 'text-warning' } as const;
/**
 * The keys are receipt statuses. `StatusLine` narrows the status to these two before it looks one
 * up.
 */
const OUTCOMES = {
  dropped: { text: appLabels.activity.dropped, color: 'text-warning' },
  failed: { text: appLabels.activity.failed, color: 'text-critical' },
} as const;

function StatusLine({ activity }: { activity: ActivityRecord }) {
  const { receiptStatus } = activity;
  // The row needs to know just whether there is a note, not what it says. The hook is called for
  // finished transactions too, because hooks can't be conditional.
  const isWaiting = useWait(activity) !== undefined;
  // A final outcome takes precedence over a wait. If there is neither, `outcome` is `false` and
  // the line shows the parties alone.
  const outcome =
    receiptStatus === 'dropped' || receiptStatus === 'failed'
      ? OUTCOMES[receiptStatus]
      : isWaiting && WAITING;
  return (
    <Text variant="body-xs" color="text-subdued" numberOfLines={1}>
      {outcome && (
        <>
          <Text variant="body-xs" color={outcome.color}>
            {outcome.text}
          </Text>
          <Text variant="body-xs" color="text-on-disable" fontWeight="800">
            {' • '}
          </Text>
        </>
      )}
      {describeParties(activity)}
    </Text>
  );
}

/**
 * Picks the first incoming amount for a receipt or a swap, the first outgoing one for a send, and
 * none for other kinds. A swap of 50 FUSD for 27 KEL therefore shows the 27 KEL, with a plus sign.
 */
function SignedAmount({ activity }: { activity: ActivityRecord }) {
  const { txKind } = activity;
  const { amountsIn, amountsOut } = getAmounts(activity);
  const isReceived = txKind === 'receive' || txKind === 'swap';
  const [amount] = isReceived ? amountsIn : txKind === 'send' ? amountsOut : [];
  // An incoming amount also needs `hasMovedAssets`, so that a failed swap doesn't look like
  // income. A send skips this check and keeps its amount whatever its outcome.
  if (!amount?.value || (isReceived && !hasMovedAssets(activity))) return null;
  return (
    <PrettyAmount
      variant="body-m-strong"
      color={isReceived ? 'text-success' : 'text-default'}
      prefix={isReceived ? '+' : '-'}
      suffix={amount.symbol || FallbackString}
    >
      {amount.value}
    </PrettyAmount>
  );
}
