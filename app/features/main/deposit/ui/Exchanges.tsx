/*
 * Offers the exchanges as rows that lead to the choice of assets for each. The server's settings
 * decide whether Coinbase is among them. Unless single chain mode is on, a line of text above the
 * rows opens the sheet of networks. Presses on the rows and on that line are tracked, the latter
 * at a limited rate.
 */
import { ActiveNetworksBottomSheet } from 'app/chains/ui/ActiveNetworksBottomSheet';
import { useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { ScrollView, Text, useBottomSheetModal, View } from 'app/design-system';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { Coins } from 'app/design-system/icons/Coins';
import { HandCoins } from 'app/design-system/icons/HandCoins';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { timeSince } from 'kits/timeSince';
import { useRef } from 'react';
import { DepositMethodIcon } from './DepositMethodIcon';

const label = appLabels.receiveScreen;

/**
 * `as const` keeps the ids and routes as literal types, which `navigate` and the lookup in
 * `label.exchangeOptions` are checked against.
 */
const EXCHANGES = [
  { id: 'binance', route: 'SelectBinanceAssets' },
  { id: 'coinbase', route: 'SelectCoinbaseAssets' },
] as const;

/** Lists the exchanges from which the user can transfer assets. */
export function Exchanges() {
  const navigation = useCompositedMainNavigation();
  const hasCoinbase = useAppSelector(state => state.app.common.coinbase_pay_enabled);
  const isSingleChain = useIsSingleChainModeEnabled();
  // Only Coinbase depends on the flag. While the flag is missing, Coinbase stays hidden and
  // Binance is still listed.
  const offered = EXCHANGES.filter(({ id }) => id !== 'coinbase' || hasCoinbase);
  // Both `flexGrow` values let the description take the spare height, which pushes the rows to the
  // bottom of a tall screen. On a short one the content scrolls.
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 20, gap: 32 }}>
      <View flexGrow={1} alignItems="center" gap="16" pt="20">
        <DepositMethodIcon icon={HandCoins} />
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.exchangesDescription}
        </Text>
        {!isSingleChain && <MoreNetworks />}
      </View>
      <View pb="16" gap="8">
        {offered.map(({ id, route }) => (
          <StyledTouchableOpacity
            key={id}
            flexDirection="row"
            alignItems="center"
            gap="12"
            p="16"
            borderRadius="12"
            backgroundColor="surface-subdued"
            hitSlop={0}
            onPress={() => {
              trackClick(TrackingCategory.Deposit, id);
              navigation.navigate(route);
            }}
          >
            <Coins size={32} />
            <View flex={1}>
              <Text variant="body-m-strong">{label.exchangeOptions[id].title}</Text>
              <Text variant="body-s" color="text-subdued">
                {label.exchangeOptions[id].description}
              </Text>
            </View>
            <CaretRight size={16} color="icon-subdued" />
          </StyledTouchableOpacity>
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * The shortest time between two tracked presses on the networks shortcut.
 */
const COUNTED_EVERY_MS = 15_000;

function MoreNetworks() {
  const sheet = useBottomSheetModal();
  // A ref, because a new time needs no new render. It starts at 0, so the first press counts, and
  // it starts over when the component mounts again.
  const lastCount = useRef(0);
  const open = () => {
    // Comes before the time check, so each press opens the sheet, tracked or not. Presses after 0,
    // 10 and 16 seconds are tracked at 0 and 16: the one at 10 returns early and doesn't move
    // `lastCount`.
    sheet.current?.present();
    if (timeSince(lastCount.current) < COUNTED_EVERY_MS) return;
    lastCount.current = Date.now();
    trackClick(
      TrackingCategory.Deposit,
      'Users clicks on multichain shortcut in Deposit from Exchange',
    );
  };
  return (
    <>
      <StyledTouchableOpacity hitSlop={0} onPress={open}>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {formatString(
            label.moreNetworks,
            <Text variant="body-s-strong" color="text-highlight">
              {label.here}
            </Text>,
          )}
        </Text>
      </StyledTouchableOpacity>
      <ActiveNetworksBottomSheet ref={sheet} />
    </>
  );
}
