/*
 * Builds the header of the home tab in one of two layouts, chosen by the single-chain setting.
 * With it, name and address are separate controls, one opening the account list and the other
 * copying, and a network dropdown stands beside them. Without it, both lines together open the
 * list, and copying has a button of its own. The list is a sheet rendered inside the header and
 * opened through a ref.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { CurrentNetworkDropdown } from 'app/chains/ui/CurrentNetworkDropdown';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { copyText } from 'app/core/toast/copyText';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, Text, useBottomSheetModal, View } from 'app/design-system';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import { Copy } from 'app/design-system/icons/Copy';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import { Gear } from 'app/design-system/icons/Gear';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { MARBLE_HEADER_HEIGHT, MarbleHeader } from 'app/wallets/ui/MarbleHeader';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import { toChecksumAddress } from 'kits/chains';
import { SwitchAccountSheet } from './SwitchAccountSheet';

/** Narrow at the sides, because neighbouring buttons share the space between them. */
const HIT_SLOP = { top: 15, bottom: 15, left: 4, right: 4 };

/**
 * Copies the checksummed form, whatever the case of the letters in `address`. The click is tracked
 * after `copyText` has reported success, so a failed copy leaves no event.
 */
async function copyOwnAddress(address: string): Promise<void> {
  const content = appLabels.portfolioHome.copiedAddress;
  const isCopied = await copyText(toChecksumAddress(address), { content });
  if (isCopied) trackClick(TrackingCategory.Home, 'Copy Address');
}

/** Shows the current account, and leads to the other accounts and to the settings. */
export function PortfolioHeader({ contentOffset }: { contentOffset: ScrollOffset }) {
  const navigation = useCompositedMainNavigation();
  // Empty without an account. The header still renders then, and `copy` does nothing.
  const address = useCurrentAccount()?.address ?? '';
  // Hides the copy button of the layout for several chains. The address line of the single-chain
  // layout doesn't depend on it.
  const isShareLost = useAppSelector(state => state.auth.backupShareFailed);
  const isSingleChain = useAppSelector(state => state.settings.singleChainModeEnabled);
  // Handed to `SwitchAccountSheet` below, which attaches the sheet's handle. Until then `current`
  // is null, hence the `?.` where the sheet is opened.
  const accounts = useBottomSheetModal();

  const openAccountList = () => {
    accounts.current?.present();
    trackClick(TrackingCategory.Home, 'Switch Address');
  };
  // The guard keeps an empty address from reaching the checksum conversion and the clipboard. Both
  // layouts copy through this function.
  const copy = () => address && copyOwnAddress(address);

  return (
    <MarbleHeader contentOffset={contentOffset}>
      {isSingleChain ? (
        <View flex={1} ml="12" mr="8">
          <StyledTouchableOpacity hitSlop={0} style={UPPER_LINE} onPress={openAccountList}>
            <AccountName />
          </StyledTouchableOpacity>
          <StyledTouchableOpacity hitSlop={0} style={LOWER_LINE} onPress={copy}>
            <ShortAddress address={address} />
            <CopySimple size={16} color="icon-subdued" />
          </StyledTouchableOpacity>
        </View>
      ) : (
        <StyledTouchableOpacity
          flex={1}
          height={MARBLE_HEADER_HEIGHT}
          justifyContent="center"
          ml="12"
          mr="8"
          hitSlop={0}
          onPress={openAccountList}
        >
          <AccountName />
          <ShortAddress address={address} />
        </StyledTouchableOpacity>
      )}
      <View flexDirection="row" alignItems="center" gap="8">
        {isSingleChain && <CurrentNetworkDropdown />}
        {!isSingleChain && !isShareLost && (
          <Button
            variant="subtle"
            $iconOnly={{ size: 36 }}
            accessibilityLabel="Copy address"
            hitSlop={HIT_SLOP}
            onPress={copy}
          >
            <Copy size={16} />
          </Button>
        )}
        <Button
          variant="subtle"
          $iconOnly={{ size: 36 }}
          accessibilityLabel="Settings"
          hitSlop={HIT_SLOP}
          onPress={() => navigation.navigate('Settings')}
        >
          <Gear size={16} />
        </Button>
      </View>
      <SwitchAccountSheet ref={accounts} />
    </MarbleHeader>
  );
}

// The account's name and its address are two controls in the height of one. Each extends beyond the header, so that it
// is large enough to tap.
const UPPER_LINE = { height: 44, marginTop: -20, justifyContent: 'flex-end' } as const;
/**
 * Mirrors the upper line. Of its 44 points, the negative margin takes 20 out of the layout, so
 * each line counts as 24 and both together as 48. The padding of 20 keeps text and icon centred in
 * the 24 points that belong to the header, while the rest below them still reacts to taps. The two
 * controls meet at one edge, so they have no hit slop: it would make them overlap.
 */
const LOWER_LINE = {
  height: 44,
  marginBottom: -20,
  paddingBottom: 20,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 4,
} as const;

/**
 * Reads the account itself instead of taking it as a prop. Without an account, the empty object
 * leaves `address` undefined, and just the caret remains. The nickname serves as the fallback for
 * a resolved name.
 */
function AccountName() {
  const { address, nickname } = useCurrentAccount() ?? {};
  return (
    <View flexDirection="row" alignItems="center" gap="4">
      {address && (
        <NameResolverText
          address={address}
          fallbackName={nickname}
          variant="body-s-strong"
          numberOfLines={1}
          containerStyle={{ flexShrink: 1 }}
        />
      )}
      <CaretDown size={16} />
    </View>
  );
}

/**
 * Shows a shortened address but gives screen readers the full one. Tabular figures keep the digits
 * equally wide.
 */
const ShortAddress = ({ address }: { address: string }) => (
  <Text
    variant="body-s"
    color="text-subdued"
    numberOfLines={1}
    fontVariant={['tabular-nums']}
    aria-label={address}
  >
    {formatAddress(address, { boldDot: true })}
  </Text>
);
