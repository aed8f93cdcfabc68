/*
 * Draws the bar at the top of the home tabs and exports the sizes that content laid out beneath it
 * can use. The height passed to `BlurredHeader` is the device's top inset plus the container
 * height. Any prop that the caller adds is spread last, so it overrides the padding, blur or
 * height set here.
 */
import { View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import type { ViewProps } from 'app/design-system/base/View';
import { BlurredHeader, STRONG_BLUR } from 'app/design-system/header/BlurredHeader';
import { type ScrollOffset, useBackdropStyle } from 'app/design-system/header/scrollFade';
import { isAddress } from 'kits/chains';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useOwnerAddress } from './useWallets';

export const MARBLE_HEADER_HEIGHT = 48;
/** Without the safe area above it. */
export const MARBLE_HEADER_CONTAINER_HEIGHT = 64;

/**
 * With a top inset of 47, the result is 47 + 64 = 111.
 */
export const useMarbleHeaderHeight = (): number =>
  useSafeAreaInsets().top + MARBLE_HEADER_CONTAINER_HEIGHT;

type MarbleHeaderProps = ViewProps & { contentOffset?: ScrollOffset };

/** The header of the home tabs: the current account's avatar, and the tab's own content beside it. */
export function MarbleHeader({ children, contentOffset, ...props }: MarbleHeaderProps) {
  // Without a current account this is an empty text, so the avatar depends on the `isAddress`
  // check.
  const address = useOwnerAddress();
  const height = useMarbleHeaderHeight();
  return (
    <BlurredHeader
      backdropStyle={useBackdropStyle(contentOffset)}
      blur={STRONG_BLUR}
      height={height}
      px="24"
      pb="12"
      justifyContent="flex-end"
      {...props}
    >
      <View height={MARBLE_HEADER_HEIGHT} flexDirection="row" alignItems="center">
        {isAddress(address) && <MarbleAvatar name={address} size={32} />}
        {children}
      </View>
    </BlurredHeader>
  );
}
