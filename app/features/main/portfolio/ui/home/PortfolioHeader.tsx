import { formatAddress } from 'app/chains/rules/formatAddress';
import { CurrentNetworkDropdown } from 'app/chains/ui/CurrentNetworkDropdown';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, Text, useBottomSheetModal, View } from 'app/design-system';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import { Copy } from 'app/design-system/icons/Copy';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import { Gear } from 'app/design-system/icons/Gear';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { createHitSlop } from 'app/design-system/touchable/TouchArea';
import { clipboard } from 'app/platform/clipboard';
import { MarbleHeader } from 'app/wallets/ui/MarbleHeader';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useCurrentAccount } from 'app/wallets/ui/useCurrentAccount';
import { toChecksumAddress } from 'kits/chains';
import { SwitchAccountSheet } from './SwitchAccountSheet';

const trackClick = (name: string) =>
  trackingManager.sendEvent(TrackingActionType.Click, TrackingCategory.Home, name);

async function copyAddress(address: string): Promise<void> {
  try {
    await clipboard.setText(toChecksumAddress(address));
    Toast.arise({ content: 'Copied address to clipboard', intent: 'success' });
    trackClick('Copy Address');
  } catch (error) {
    Log.error('onCopyAddress', error);
  }
}

/** Whose holdings these are, and the way to the other accounts and to the settings. */
export function PortfolioHeader({ contentOffset }: { contentOffset: ScrollOffset }) {
  const navigation = useCompositedMainNavigation();
  const { address = '', nickname = '' } = useCurrentAccount() ?? {};
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  const isSingleChain = useAppSelector(state => state.settings.singleChainModeEnabled);
  const accounts = useBottomSheetModal();

  const openAccountList = () => {
    accounts.current?.present();
    trackClick('Switch Address');
  };
  const copy = () => address && copyAddress(address);

  return (
    <MarbleHeader contentOffset={contentOffset}>
      <View flex={1} pl="12" pr="8">
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          gap="4"
          accessibilityLabel={`Switch account, now ${nickname}`}
          onPress={openAccountList}
        >
          {address !== '' && (
            <NameResolverText
              address={address}
              fallbackName={nickname}
              variant="body-s-strong"
              numberOfLines={1}
              containerStyle={{ flexShrink: 1 }}
            />
          )}
          <CaretDown size={16} />
        </StyledTouchableOpacity>
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          gap="4"
          accessibilityLabel={address}
          onPress={isSingleChain ? copy : openAccountList}
        >
          <Text
            variant="body-s"
            color="text-subdued"
            numberOfLines={1}
            fontVariant={['tabular-nums']}
          >
            {formatAddress(address, { boldDot: true })}
          </Text>
          {isSingleChain && <CopySimple size={16} color="icon-subdued" />}
        </StyledTouchableOpacity>
      </View>
      <View flexDirection="row" alignItems="center" gap="8">
        {isSingleChain && <CurrentNetworkDropdown />}
        {!isSingleChain && !isShareLost && (
          <Button
            variant="subtle"
            $iconOnly={{ size: 36 }}
            containerProps={{ accessibilityLabel: 'Copy address', hitSlop: createHitSlop(15) }}
            onPress={copy}
          >
            <Copy size={16} />
          </Button>
        )}
        <Button
          variant="subtle"
          $iconOnly={{ size: 36 }}
          containerProps={{ accessibilityLabel: 'Settings', hitSlop: createHitSlop(15) }}
          onPress={() => navigation.navigate('Settings')}
        >
          <Gear size={16} />
        </Button>
      </View>
      <SwitchAccountSheet ref={accounts} />
    </MarbleHeader>
  );
}
