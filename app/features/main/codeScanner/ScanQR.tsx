/*
 * Puts the camera behind the overlay and passes each text it accepts, from the camera or from a
 * picked photo, to the function of useScannedCode. Until the camera permission is decided, at most
 * a loading indicator shows. After that the overlay appears even without a camera, since photos
 * can still be read. The state of reading lies in useReading: a ref that drops camera reads while
 * one is handled, and the flag behind the overlay's notice.
 */
import { useIsFocused } from '@react-navigation/native';
import { showGenericWarning } from 'app/core/toast/toasts';
import { Text, View } from 'app/design-system';
import { NamedIconButton } from 'app/design-system/button/NamedIconButton';
import { Flashlight } from 'app/design-system/icons/Flashlight';
import { ImagesSquare } from 'app/design-system/icons/ImagesSquare';
import appLabels from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import { CodeCamera, HAS_TORCH, readCode, useCameraAccess } from 'app/platform/codeScanner';
import { pictures } from 'app/platform/pictures';
import { useEffect, useRef, useState } from 'react';
import { ScanOverlay } from './ScanOverlay';
import { useScannedCode } from './useScannedCode';

const label = appLabels.scanQR;
/**
 * Both the time that the notice stays and the time that the camera's reads are still ignored after
 * one was handled.
 */
const PAUSE_MS = 2000;

/** Reads a code with the camera or from a photo, and does what it asks for. */
export function ScanQR() {
  // The camera is mounted only while the screen has focus. The torch's state lives here, outside
  // the camera, so it outlasts that.
  const isFocused = useIsFocused();
  const { isDecided, isGranted } = useCameraAccess();
  const [isTorchOn, setTorchOn] = useState(false);
  const { isInvalid, read, readPhoto } = useReading();
  return (
    <View flex={1} backgroundColor="background-default">
      {isGranted && isFocused && <CodeCamera onRead={read} isTorchOn={isTorchOn} />}
      {isDecided ? (
        <ScanOverlay hasCamera={isGranted} isInvalid={isInvalid}>
          <NamedIconButton name={label.photos} variant="subtle" onPress={readPhoto}>
            <ImagesSquare size={24} />
          </NamedIconButton>
          {isGranted && HAS_TORCH && (
            <NamedIconButton
              name={label.flashlight}
              variant={isTorchOn ? 'primary' : 'subtle'}
              onPress={() => setTorchOn(!isTorchOn)}
            >
              <Flashlight size={24} color={isTorchOn ? 'icon-on-primary' : 'icon-default'} />
            </NamedIconButton>
          )}
        </ScanOverlay>
      ) : (
        <Loading />
      )}
    </View>
  );
}

function Loading() {
  const isLong = useLongWait();
  return (
    isLong && (
      <View flex={1} alignItems="center" justifyContent="center" gap="18">
        <CircleIndicator size={24} color="icon-subdued" />
        <Text color="text-subdued">{label.loading}</Text>
      </View>
    )
  );
}

/** Handles one code at a time. If the wallet doesn't know a code's format, it shows a notice for a moment. */
function useReading() {
  const handle = useScannedCode();
  // A ref, not state: the camera may call the same closure again before the next render, and that
  // call must already see the change.
  const isPaused = useRef(false);
  const [isInvalid, setInvalid] = useState(false);
  // Depends on the flag alone, so another invalid code during the notice doesn't prolong it.
  // Leaving the screen clears the timer.
  useEffect(() => {
    if (!isInvalid) return;
    const timer = setTimeout(setInvalid, PAUSE_MS, false);
    return () => clearTimeout(timer);
  }, [isInvalid]);

  // Lets errors through, because the callers differ: read only logs them, readPhoto also shows a
  // warning.
  const take = async (text: string) => {
    if (!(await handle(text))) setInvalid(true);
  };
  const read = async (text: string) => {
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
    // Counts from the end of the handling, also after an error. If that took 3 seconds, the next
    // read is accepted 5 seconds after the first.
    setTimeout(resume, PAUSE_MS);
  };
  const readPhoto = async () => {
    try {
      const photo = await pictures.pick();
      if (!photo) return Toast.arise({ content: label.noImage, intent: 'warning' });
      // A photo that fails to be read counts as one without a code, so the user gets that message
      // and not the generic warning.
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
