/*
 * Renders a row of icon buttons that lead to swapping, depositing, sending and scanning, or a
 * notice in their place if the account is view-only. The buttons come from a list of name, icon
 * and action built on each render, and share one press handler that adds the haptic feedback.
 */
import { ScanFrom } from 'app/core/navigation/ScanFrom';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { NamedIconButton } from 'app/design-system/button/NamedIconButton';
import { Receive } from 'app/design-system/icons/Receive';
import { ScanQr } from 'app/design-system/icons/ScanQr';
import { Swap } from 'app/design-system/icons/Swap';
import { Transfer } from 'app/design-system/icons/Transfer';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { Haptick } from 'app/design-system/touchable/Haptick';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';

const label = appLabels.portfolioHome;
/**
 * Makes the row at most 240 + 66 + 48 = 354 wide. On a wider screen the row stays centred at that
 * width. On a narrower one the gaps shrink first: at 320, the names leave 320 - 48 - 240 = 32, so
 * about 11 for each of the three gaps.
 */
const NAME_WIDTH = 60;
/** The greatest width of the row: four names, 22 points between them, and 24 at each end. */
const ROW_WIDTH = 4 * NAME_WIDTH + 3 * 22 + 2 * 24;
const NAME = {
  variant: 'body-s-strong',
  minWidth: NAME_WIDTH,
  numberOfLines: 1,
  textAlign: 'center',
} as const;

/** Buttons for the most common actions. A view-only account has none of them. */
export function PortfolioQuickActions(props: ViewProps) {
  // Both hooks run before the early return. A further hook must go up here, too, or the number of
  // hooks would change when the user switches to or from a view-only account.
  const navigation = useCompositedMainNavigation();
  if (useIsViewOnly()) {
    return (
      <View
        mt="8"
        mb="20"
        mx="16"
        py="8"
        borderRadius="8"
        backgroundColor="surface-secondary-default"
      >
        <Text variant="label-m" color="text-subdued" textAlign="center" textTransform="uppercase">
          {commonLabel.viewOnlyAddress}
        </Text>
      </View>
    );
  }
  // Has its own function because it is tracked here; the other actions just navigate.
  const swap = () => {
    trackClick(TrackingCategory.Home, 'Swap');
    navigation.navigate('Dex');
  };
  // The names double as React keys, so no two labels may be equal.
  const actions = [
    { name: label.swap, Icon: Swap, run: swap },
    { name: label.deposit, Icon: Receive, run: () => navigation.navigate('Deposit') },
    { name: label.send, Icon: Transfer, run: () => navigation.navigate('SelectToken') },
    {
      name: label.scan,
      Icon: ScanQr,
      // Tells the scanner's screen where it was opened from.
      run: () => navigation.navigate('ScanQR', { from: ScanFrom.PORFOLIO }),
    },
  ];
  return (
    <View
      flexDirection="row"
      justifyContent="space-between"
      alignSelf="center"
      width="100%"
      maxWidth={ROW_WIDTH}
      mb="20"
      px="24"
      {...props}
    >
      {actions.map(({ name, Icon, run }) => (
        <NamedIconButton
          key={name}
          name={name}
          textProps={NAME}
          variant="subtle"
          onPress={() => {
            // Comes before the action, so that the feedback belongs to the press and not to the
            // screen that opens.
            Haptick.tremble({ iOSOnly: true });
            run();
          }}
        >
          <Icon size={24} />
        </NamedIconButton>
      ))}
    </View>
  );
}
