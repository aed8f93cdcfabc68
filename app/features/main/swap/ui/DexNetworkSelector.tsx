/*
 * Shows the active networks in the header of the swap screen, either as a dropdown in single chain
 * mode or as a row of overlapping badges that opens a sheet. The button and the sheet share one
 * ref, but the sheet is mounted later than the button. Changes made in the sheet are passed to
 * clearDeactivatedQuote.
 */
import { ActiveNetworksBottomSheet } from 'app/chains/ui/ActiveNetworksBottomSheet';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { CurrentNetworkDropdown } from 'app/chains/ui/CurrentNetworkDropdown';
import { useActiveChainConfigs, useIsSingleChainModeEnabled } from 'app/chains/ui/useChainConfigs';
import { useBottomSheetModal, View } from 'app/design-system';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { type ReactNode, useEffect, useState } from 'react';
import { useClearDeactivatedQuote } from './useClearDeactivatedQuote';

/**
 * Until this time has passed the sheet isn't mounted and its ref is empty, so a press on the
 * badges does nothing.
 */
const SHEET_AFTER_MS = 800;
const OVERLAP = -6;

/** Shows which networks are active, and lets the user switch them. */
export function DexNetworkSelector() {
  const sheet = useBottomSheetModal();
  const clearDeactivatedQuote = useClearDeactivatedQuote();
  // Stands below the other hooks, so that switching the mode doesn't change which hooks run before
  // it.
  if (useIsSingleChainModeEnabled()) return <CurrentNetworkDropdown />;
  return (
    <>
      <StyledTouchableOpacity
        height={32}
        px="8"
        gap="4"
        flexDirection="row"
        alignItems="center"
        borderRadius="card"
        backgroundColor="surface-primary-disable"
        accessibilityLabel={appLabels.dex.networks}
        onPress={() => sheet.current?.present()}
      >
        <BunchOfChains />
        <View width={8} alignItems="center">
          <CaretDown weight="fill" size={16} />
        </View>
      </StyledTouchableOpacity>
      <DeferredView threshold={SHEET_AFTER_MS}>
        <ActiveNetworksBottomSheet ref={sheet} onUpdate={clearDeactivatedQuote} />
      </DeferredView>
    </>
  );
}

/**
 * Each badge but the first is pulled 6 to the left, over the one before it. Three badges 21 wide
 * thus take 21 + 15 + 15 = 51.
 */
const BunchOfChains = () => (
  <View flexDirection="row">
    {useActiveChainConfigs().map((config, index) => (
      <View key={config.chainId} style={{ marginLeft: index > 0 ? OVERLAP : 0 }}>
        <ChainBadge chainConfig={config} size={21} />
      </View>
    ))}
  </View>
);

/** Renders its children later, so that the first frames take less time. */
function DeferredView({ children, threshold = 0 }: { children: ReactNode; threshold?: number }) {
  const [isShown, setShown] = useState(false);
  useEffect(() => {
    // The wait can't be cancelled. The flag keeps it from setting state after the view has gone or
    // the threshold has changed.
    let isGone = false;
    void WaitForNextFrame(threshold).then(() => isGone || setShown(true));
    return () => {
      isGone = true;
    };
  }, [threshold]);
  return isShown && children;
}
