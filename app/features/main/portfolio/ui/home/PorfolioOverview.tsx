/*
 * Shows the account's total below a label that doubles as the switch for hiding balances. The
 * total and its loading state come from `useTotalCash`, the hidden state from the settings, so the
 * component keeps no state of its own. While the total loads, a shimmer holds its place; then the
 * amount fades in. The amount isn't told whether it is hidden: `asterisk` leaves the masking to
 * `PrettyAmount`.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useAsteriskBalance } from 'app/core/settings/settingsAccess';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { LoadingLayer } from 'app/design-system/shimmer/LoadingLayer';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { createHitSlop } from 'app/design-system/touchable/TouchArea';
import { useTotalCash } from 'app/holdings/ui/useTokens';
import { FadeIn } from 'react-native-reanimated';
import { EyeHide, EyeShow } from './Eye';

/**
 * Shared by the amount's entrance and the loading layer, so that the two changes take the same 180
 * ms.
 */
const FADE = { delay: 0, duration: 180 };
const NO_TOUCHES = { pointerEvents: 'none' } as const;

/** What the account is worth, and the switch that hides every balance of the app. */
export function PorfolioOverview() {
  // A total below 1 gets up to four decimals, so that a small one doesn't round to nothing: 0.0042
  // would be 0.00 with two. From exactly 1 on, or without a total, it is two.
  const { total, isLoading } = useTotalCash();
  const [isHidden, toggle] = useAsteriskBalance();
  // The switching happens inside the argument of `trackClick`: `toggle()` runs first, and its
  // negated result goes into the event. Whoever removes the tracking must keep the call of
  // `toggle`.
  const toggleShowHideBalance = () =>
    trackClick(TrackingCategory.Home, 'Hide Balance', { hide_balance: !toggle() });
  // The label says "Show balances", so the switch counts as checked while balances are visible,
  // the opposite of `isHidden`.
  return (
    <View height={116} pt="24" alignItems="center">
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        gap="4"
        hitSlop={createHitSlop(32)}
        accessibilityRole="switch"
        accessibilityLabel="Show balances"
        aria-checked={!isHidden}
        onPress={toggleShowHideBalance}
        {...pressBySpace(toggleShowHideBalance)}
      >
        <Text variant="label-m" textTransform="uppercase">
          {appLabels.portfolioHome.totalBalance}
        </Text>
        {isHidden ? <EyeHide /> : <EyeShow />}
      </StyledTouchableOpacity>
      {/* Ignores touches, because the touch area of the switch reaches down to here. */}
      <View mt="4" maxHeight={40} alignSelf="stretch" alignItems="center" style={NO_TOUCHES}>
        {!isLoading && (
          <ReanimatedView entering={FadeIn.duration(FADE.duration)} alignSelf="stretch" px="24">
            <PrettyAmount
              testID="totalBalance"
              asterisk
              withCurrency
              variant="h3"
              textAlign="center"
              autoAdjust
              maximumFractionDigits={total?.lt(1) ? 4 : 2}
            >
              {total}
            </PrettyAmount>
          </ReanimatedView>
        )}
        <LoadingLayer isLoading={isLoading} fade={FADE} alignItems="center">
          <Shimmer
            initialLayout={{ width: 200, height: 40 }}
            borderRadius="8"
            entering={undefined}
          />
        </LoadingLayer>
      </View>
    </View>
  );
}
