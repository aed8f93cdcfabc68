import { appState } from 'app/platform/appState';
import { CameraView, scanFromURLAsync, useCameraPermissions } from 'expo-camera';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import type { CameraAccess, CodeCameraProps } from './types';

const QR_ONLY = { barcodeTypes: ['qr' as const] };

/** Shows the back camera, and reads QR codes while it is rendered. */
export function CodeCamera({ onRead, isTorchOn }: CodeCameraProps) {
  // In browsers, the camera keeps calling the first function that it was given.
  const latest = useRef(onRead);
  useEffect(() => {
    latest.current = onRead;
  });
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      facing="back"
      enableTorch={isTorchOn}
      barcodeScannerSettings={QR_ONLY}
      onBarcodeScanned={({ data }) => latest.current(data)}
    />
  );
}

/** The text of the QR code in an image; `undefined` without one. */
export async function readCode(uri: string): Promise<string | undefined> {
  const [code] = await scanFromURLAsync(uri, QR_ONLY.barcodeTypes);
  return code?.data;
}

const logFailure = (error: unknown) => Log.error('checkPermission error', error);

/** Whether the camera may be used. Requests permission if the user hasn't decided yet. */
export function useCameraAccess(): CameraAccess {
  const [permission, request, look] = useCameraPermissions();
  useEffect(
    // The user may have granted the permission in the system's settings.
    () => appState.subscribe(status => status === 'active' && look().catch(logFailure)),
    [look],
  );
  const [isAsked, setAsked] = useState(false);
  const mayAsk = permission && !permission.granted && permission.canAskAgain;
  useEffect(() => {
    if (!mayAsk || isAsked) return;
    request()
      .catch(logFailure)
      .finally(() => setAsked(true));
  }, [mayAsk, isAsked, request]);
  return {
    isDecided: Boolean(permission) && (!mayAsk || isAsked),
    isGranted: permission?.granted ?? false,
  };
}
