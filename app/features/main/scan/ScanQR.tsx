/*
 * Draws the scanner: a camera picture, and over it the scan window, the tools, two hints and the
 * upper part of the user's own code. Text from the camera or from a photo goes through
 * `useReading` to the handler of `useScannedCode`, which acts on it. If the handler doesn't know
 * the code, `isInvalid` turns true and `Overlay` shows a notice for a moment. The camera is
 * mounted only while access is granted and the screen has the focus, so it stops reading when
 * another screen covers this one.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { showGenericWarning } from 'app/core/toast/toasts';
import { Button, Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { QrCode } from 'app/design-system/code/QrCode';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { CaretUp } from 'app/design-system/icons/CaretUp';
import { Coin } from 'app/design-system/icons/Coin';
import { Flashlight } from 'app/design-system/icons/Flashlight';
import { ImagesSquare } from 'app/design-system/icons/ImagesSquare';
import { Info } from 'app/design-system/icons/Info';
import { ScanQr } from 'app/design-system/icons/ScanQr';
import { Walletconnect } from 'app/design-system/icons/Walletconnect';
import appLabels from 'app/design-system/labels/appLabels';
import { SCREEN_HEIGHT, useScreenWidth } from 'app/design-system/screen/screenSizes';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { CodeCamera, HAS_TORCH, readCode, useCameraAccess } from 'app/platform/codeScanner';
import { links } from 'app/platform/links';
import { pictures } from 'app/platform/pictures';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScanWindow, WINDOW_BOTTOM, WINDOW_SIZE, WINDOW_TOP } from './ScanWindow';
import { useScannedCode } from './useScannedCode';

const label = appLabels.scanQR;
/**
 * Used twice: for how long the notice stays, and for how long the camera's readings are ignored
 * after a code was handled.
 */
const PAUSE_MS = 2000;

/** Reads a code with the camera or from a photo, and does what it asks for. */
export function ScanQR() {
  const isFocused = useIsFocused();
  // Until access is decided, only a spinner shows. If it was refused, the overlay still appears,
  // because a code can be read from a photo without the camera.
  const { isDecided, isGranted } = useCameraAccess();
  // Kept here and not in the camera, which unmounts when the focus is lost. On return the torch
  // gets the same setting again.
  const [isTorchOn, setTorchOn] = useState(false);
  const { isInvalid, read, readPhoto } = useReading();
  return (
    <View flex={1} backgroundColor="background-default">
      {isGranted && isFocused && <CodeCamera onRead={read} isTorchOn={isTorchOn} />}
      {isDecided ? (
        <Overlay hasCamera={isGranted} isInvalid={isInvalid}>
          <Tool title={label.photos} onPress={readPhoto}>
            <ImagesSquare size={24} />
          </Tool>
          {isGranted && HAS_TORCH && (
            <Tool title={label.flashlight} isOn={isTorchOn} onPress={() => setTorchOn(!isTorchOn)}>
              <Flashlight size={24} color={isTorchOn ? 'icon-on-primary' : 'icon-default'} />
            </Tool>
          )}
        </Overlay>
      ) : (
        <View flex={1} alignItems="center" justifyContent="center" gap="18">
          <CircleIndicator size={24} color="icon-subdued" />
          <Text color="text-subdued">{label.loading}</Text>
        </View>
      )}
    </View>
  );
}

/** Takes one code at a time, and says for a moment when it is none that the wallet knows. */
function useReading() {
  const handle = useScannedCode();
  // A ref rather than a state, because it must take effect at once: the camera may report the same
  // code again before the next render.
  const isPaused = useRef(false);
  const [isInvalid, setInvalid] = useState(false);
  useEffect(() => {
    if (!isInvalid) return;
    // `setTimeout` hands its third argument to the callback, so this calls `setInvalid(false)`.
    // Another unknown code in the meantime doesn't prolong the notice, since `isInvalid` stays
    // true and the effect doesn't run again.
    const timer = setTimeout(setInvalid, PAUSE_MS, false);
    return () => clearTimeout(timer);
  }, [isInvalid]);

  // Only the answer `false` raises the notice. An exception passes on to the caller: `read` just
  // logs it, while `readPhoto` also warns the user, who is waiting for a result.
  const take = async (text: string) => {
    if (!(await handle(text))) setInvalid(true);
  };
  const read = async (text: string) => {
    // An empty reading returns before the pause is set, so it doesn't block the real code that may
    // follow.
    if (isPaused.current || !text) return;
    isPaused.current = true;
    const resume = () => {
      isPaused.current = false;
    };
    try {
      await take(text);
    } catch (error) {
      Log.error('onCodeScanned error', error);
    }
    // Runs after a failure too, or else the camera would be ignored from then on. The pause counts
    // from the end of the handling: if a code takes 500 ms, the next one is accepted 2500 ms after
    // the first was read.
    setTimeout(resume, PAUSE_MS);
  };
  const readPhoto = async () => {
    try {
      const photo = await pictures.pick();
      if (!photo) return Toast.arise({ content: label.noImage, intent: 'warning' });
      // A photo that can't be decoded is treated like one without a code, so the user reads
      // `noCode` and not the generic warning.
      const text = await readCode(photo).catch(() => undefined);
      if (!text) return Toast.arise({ content: label.noCode, intent: 'warning' });
      await take(text);
    } catch (error) {
      Log.error('onPressPhoto error', error);
      showGenericWarning();
    }
  };
  return { isInvalid, read, readPhoto };
}

interface OverlayProps {
  hasCamera: boolean;
  isInvalid: boolean;
  /** The tools below the window. */
  children: ReactNode;
}

/**
 * The padding keeps the space of the window free, and the hints, the tools and the user's own code
 * flow below it. The window, the notice and the header don't take part in that flow: they are
 * placed from the same inset. With an inset of 50, the header sits at 50 and the notice at
 * `WINDOW_TOP` + 10.
 */
function Overlay({ hasCamera, isInvalid, children }: OverlayProps) {
  const { top } = useSafeAreaInsets();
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

/** The user's own code looks up from the lower edge. A press opens it, and so does drawing it up. */
function OwnCode() {
  const navigation = useCompositedMainNavigation();
  const address = useOwnerAddress();
  // A tap gets here through `onPress`, a drag through `onResponderGrant`. The outer view is asked
  // first about each move, and takes the touch from the button once the finger is above
  // `PULLED_UP` of the screen's height: on a screen 800 high, at a `pageY` below 600.
  const open = () => navigation.navigate('MyQRCode');
  // The code is laid out in full, but its box is at most half as high and cuts off the rest. On a
  // screen 400 wide the code measures 300, of which the upper 150 show.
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

/** Of the screen's height, from above. */
const PULLED_UP = 0.75;

const Hint = ({ icon, children }: { icon: ReactNode; children: string }) => (
  <View flexDirection="row" alignItems="center" gap="12">
    {icon}
    <Text variant="body-s" flex={1}>
      {children}
    </Text>
  </View>
);

interface ToolProps {
  title: string;
  isOn?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The button already carries the title as its accessibility label. The visible title is hidden
 * from screen readers, which would otherwise read it twice.
 */
const Tool = ({ title, isOn = false, onPress, children }: ToolProps) => (
  <View alignItems="center" gap="4">
    <Button
      $iconOnly={{ size: 52 }}
      variant={isOn ? 'primary' : 'subtle'}
      containerProps={{ accessibilityLabel: title }}
      onPress={onPress}
    >
      {children}
    </Button>
    <Text variant="body-s" aria-hidden>
      {title}
    </Text>
  </View>
);

/**
 * Mounted only while the notice is due, so that the two fades play as it comes and goes. The role
 * lets screen readers announce it without a change of focus.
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
    <Info size={18} weight="fill" />
    <Text variant="body-s">{label.invalidData}</Text>
  </ReanimatedView>
);

/**
 * Has the size and the place of the scan window, so it fills the gap that the padding of `Overlay`
 * leaves.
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
