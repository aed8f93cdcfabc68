/*
 * Lays the scanner's controls over whatever the parent draws behind them. Some parts are placed
 * absolutely, from the safe area's top plus the constants of ScanWindow: the window or the box
 * that replaces it, the notice and the header. The rest is a column in normal flow that starts
 * below the window and ends with the user's own code, which takes the height that is left. Apart
 * from that code's address, what shows depends on the props, as no state is kept here.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView } from 'app/design-system/base/View';
import { QrCode } from 'app/design-system/code/QrCode';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { CaretUp } from 'app/design-system/icons/CaretUp';
import { Coin } from 'app/design-system/icons/Coin';
import { Info } from 'app/design-system/icons/Info';
import { ScanQr } from 'app/design-system/icons/ScanQr';
import { Walletconnect } from 'app/design-system/icons/Walletconnect';
import appLabels from 'app/design-system/labels/appLabels';
import { SCREEN_HEIGHT, useScreenWidth } from 'app/design-system/screen/screenSizes';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { links } from 'app/platform/links';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import type { ReactNode } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScanWindow, WINDOW_BOTTOM, WINDOW_SIZE, WINDOW_TOP } from './ScanWindow';

const label = appLabels.scanQR;

interface ScanOverlayProps {
  /**
   * If false, a box of the window's size and place explains the missing permission and leads to
   * the settings.
   */
  hasCamera: boolean;
  /**
   * Shows the notice as long as it is true. The parent has to set it back.
   */
  isInvalid: boolean;
  /** The tools below the window. */
  children: ReactNode;
}

/** The whole screen of the scanner, except for the camera's image behind it. */
export function ScanOverlay({ hasCamera, isInvalid, children }: ScanOverlayProps) {
  // WINDOW_TOP and WINDOW_BOTTOM count from the safe area, so each use adds this inset. On a
  // screen 800 high they are 80 and 320: with an inset of 50, the column begins at 50 + 320 + 24 =
  // 394 and the notice at 50 + 80 - 40 = 90.
  const { top } = useSafeAreaInsets();
  // ScanWindow has to come before the header and the column: later siblings are drawn over earlier
  // ones, and its dark area would dim them.
  return (
    <View flex={1} style={{ paddingTop: top + WINDOW_BOTTOM + 24 }}>
      {hasCamera ? <ScanWindow topInset={top} /> : <NoPermissionView top={top + WINDOW_TOP} />}
      {isInvalid && <InvalidNotice top={top + WINDOW_TOP - 40} />}
      <View position="absolute" left={20} right={20} style={{ top }}>
        <TopHeader />
      </View>
      <View
        gap="12"
        mx="20"
        p="16"
        borderRadius="16"
        style={{ backgroundColor: 'rgba(255, 255, 255, 0.07)' }}
      >
        <Hint icon={<Coin size={20} />}>{label.scanToSendFunds}</Hint>
        <Hint icon={<Walletconnect size={20} />}>{label.scanToConnect}</Hint>
      </View>
      <View height={32} flexShrink={1} />
      <View flexDirection="row" justifyContent="center" gap="32">
        {children}
      </View>
      <OwnCode />
    </View>
  );
}

/**
 * The upper half of the account's own QR code, at the lower edge of the screen. A tap or a swipe upwards opens the
 * whole code.
 */
function OwnCode() {
  const navigation = useCompositedMainNavigation();
  const address = useOwnerAddress();
  // Serves the tap and the swipe. The outer view claims a moving touch in the capture phase,
  // before the touchable inside is asked, and calls this when it gets the touch. It claims moves
  // only, so a plain tap still reaches onPress.
  const open = () => navigation.navigate('MyQRCode');
  // On a screen 400 wide the code measures 300, and its box shows the upper 150. On a low screen
  // the box shrinks further and cuts off more, while the code keeps its size.
  const size = 0.75 * useScreenWidth();
  return (
    <View
      flex={1}
      minHeight={56}
      justifyContent="flex-end"
      mx="20"
      onMoveShouldSetResponderCapture={({ nativeEvent }) =>
        nativeEvent.pageY < PULLED_UP * SCREEN_HEIGHT
      }
      onResponderGrant={open}
    >
      <StyledTouchableOpacity
        accessibilityLabel={label.showMyQr}
        alignItems="center"
        maxHeight="100%"
        hitSlop={0}
        onPress={open}
      >
        <CaretUp size={20} />
        <Text variant="body-m-strong" mb="12">
          {label.showMyQr}
        </Text>
        <View aria-hidden overflow="hidden" flexShrink={1} height={size / 2} opacity={0.6}>
          <QrCode text={address} label="" size={size} />
        </View>
      </StyledTouchableOpacity>
    </View>
  );
}

/** A swipe counts once it is above this fraction of the screen's height, measured from the top. */
const PULLED_UP = 0.75;

/**
 * The text takes the width beside the icon, so a long hint wraps there instead of running out of
 * the row.
 */
const Hint = ({ icon, children }: { icon: ReactNode; children: string }) => (
  <View flexDirection="row" alignItems="center" gap="12">
    {icon}
    <Text variant="body-s" flex={1}>
      {children}
    </Text>
  </View>
);

/**
 * The fades run when the view is mounted and unmounted, so the parent must render it conditionally
 * rather than hide it by a style. Its absolute position keeps the column from moving when it
 * appears.
 */
const InvalidNotice = ({ top }: { top: number }) => (
  <ReanimatedView
    entering={FadeIn}
    exiting={FadeOut}
    role="alert"
    position="absolute"
    alignSelf="center"
    flexDirection="row"
    alignItems="center"
    gap="4"
    px="12"
    py="4"
    borderRadius="circle"
    backgroundColor="surface-neutral"
    style={{ top }}
  >
    <Announced content={label.invalidData} />
    <Info size={18} weight="fill" />
    <Text variant="body-s">{label.invalidData}</Text>
  </ReanimatedView>
);

/**
 * Expects a top that already includes the inset. As it takes no place in the column, the tools
 * below stand where they do with a camera.
 */
const NoPermissionView = ({ top }: { top: number }) => (
  <View
    position="absolute"
    alignSelf="center"
    alignItems="center"
    justifyContent="center"
    gap="8"
    p="12"
    width={WINDOW_SIZE}
    height={WINDOW_SIZE}
    borderWidth={2}
    borderRadius="20"
    style={{ top, borderColor: 'rgba(255, 255, 255, 0.1)' }}
  >
    <ScanQr size={24} color="icon-subdued" />
    <Text variant="body-m-strong">{label.noPermission.title}</Text>
    <Text variant="body-s" color="text-subdued" textAlign="center">
      {label.noPermission.description}
    </Text>
    <Button variant="subtle" size="small" onPress={() => void links.openSettings()}>
      {label.noPermission.settings}
    </Button>
  </View>
);
