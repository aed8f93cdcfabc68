/*
 * Works out which actions an NFT allows and shows them as buttons over the bottom of the page.
 * Sending depends on the balance, the wallet type and a remote setting, while the marketplace link
 * depends on the collection and the same setting. If neither remains, nothing is rendered.
 * `useSend` prepares the transfer first and opens the recipient screen only once that has worked.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { useHideOnScroll } from 'app/design-system/header/useHideOnScroll';
import appLabels from 'app/design-system/labels/appLabels';
import { buildMarketplaceUri } from 'app/holdings/collections/marketplaceUrl';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { device } from 'app/platform/device';
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { useIsViewOnly } from 'app/wallets/ui/useWallets';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const label = appLabels.nftDetails;
const SPRING = { mass: 0.1, damping: 10, stiffness: 188 };
/**
 * Both ends are the same colour, with and without alpha. With the stops below, the top third is
 * clear, the middle third blends and the bottom third is solid.
 */
const SHADE = ['#0F141D00', '#0F141D00', '#0F141D', '#0F141D'] as const;
const SHADE_STOPS = [0, 1 / 3, 2 / 3, 1] as const;

interface NftActionsProps {
  nft: NftItem;
  contentOffset: ScrollOffset;
}

/** Buttons to send an NFT or view it on its marketplace. They slide away while the user scrolls down. */
export function NftActions({ nft, contentOffset }: NftActionsProps) {
  const { bottom } = useSafeAreaInsets();
  const isViewOnly = useIsViewOnly();
  // Compared with true, so a setting that is missing doesn't block anything.
  const isBlocked = useAppSelector(state => state.app.decodedConfig.block_nft_transfer === true);
  const marketplace = buildMarketplaceUri(
    nft.itemId,
    nft.chainId,
    nft.collectionName,
    nft.collectionAddress,
  );
  // The setting counts on iOS only, where it takes away both the transfer and the marketplace
  // link.
  const isRefused = device.isIOS && isBlocked;
  // A count of 0 or a missing count rules out sending, as does a view-only wallet.
  const canSend = Boolean(nft.totalItems) && !isViewOnly && !isRefused;
  const link = isRefused ? undefined : marketplace;

  const spaceBelow = Math.max(bottom, 32);
  // With an inset of 34, this gives 34 + 120 = 154 with a marketplace and 34 + 76 = 110 without.
  // An inset of 0 is raised to 32. `marketplace` can be used in place of `link`, since they differ
  // only when nothing is rendered.
  const height = spaceBelow + (marketplace ? 120 : 76);
  const { slide, reach } = useHideOnScroll(contentOffset, height, SPRING);
  const send = useSend(nft);
  // Must stay below all hooks, because the result can change between renders and React needs the
  // same hooks each time.
  if (!canSend && !link) return null;

  const visit = (url: string) => {
    trackClick(TrackingCategory.Home, 'View NFT on Marketplace', { url });
    LittleBrowser.open(url, { sessionRequired: !isViewOnly });
  };
  return (
    <ReanimatedView
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      zIndex={1}
      height={height}
      justifyContent="flex-end"
      px="16"
      gap="8"
      style={[styles.area, { paddingBottom: spaceBelow }, slide]}
    >
      <LinearGradient
        colors={SHADE}
        locations={SHADE_STOPS}
        style={[styles.shade, { height: height + (canSend && link ? 200 : 50) }]}
      />
      {canSend && (
        <Button containerProps={reach} onPress={send}>
          {label.transfer}
        </Button>
      )}
      {link && (
        <Button variant="subtle" containerProps={reach} onPress={() => visit(link)}>
          {label.marketplace}
        </Button>
      )}
    </ReanimatedView>
  );
}

function useSend(nft: NftItem) {
  const navigation = useCompositedMainNavigation();
  const reload = usePortfolioReload(['collections']);
  return async () => {
    // On a phone, a second tap can land here while the next step slides in. It would replace the asset of that step.
    if (!navigation.isFocused()) return;
    // `sigId` contains the URL of a custom network, which may include an access key.
    const { sigId: _, ...info } = nft;
    // Tracks `info` instead of `nft`, so that the `sigId` stays out of the event.
    trackClick(TrackingCategory.Home, 'Transfer NFT', {
      type: nft.standard,
      token_id: nft.itemId,
      nft_info: info,
    });
    // Not awaited: the reload refreshes the collections in the background and doesn't delay the
    // transfer.
    void reload();
    // Has to finish before navigating. Without an asset, the user stays here and sees a warning.
    const asset = await setTransmission({ action: 'send', pattern: 'nft', data: nft });
    if (asset) navigation.navigate('SelectRecipient');
    else Toast.arise({ content: label.sendFailed, intent: 'warning' });
  };
}

const styles = StyleSheet.create({
  /** Touches beside the buttons reach the page. */
  area: { pointerEvents: 'box-none' },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, pointerEvents: 'none' },
});
