/*
 * Asks for the sensor type whenever the app gains focus, and dispatches it only if it differs from
 * the last answer.
 */
import { setBiometricType } from 'app/core/settings/settingsSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { useAppFocus } from 'app/design-system/screen/useAppFocus';
import { credentials } from 'app/platform/credentials';
import type { BiometryType } from 'app/platform/credentials/types';
import { useEffect, useRef } from 'react';

/** Keeps the settings told of the device's sensor, which may change while the app is away. */
export function BiometricTypeWatcher() {
  const dispatch = useAppDispatch();
  const isFocused = useAppFocus();
  const lastSeen = useRef<BiometryType>(undefined);

  useEffect(() => {
    if (!isFocused) return;
    credentials.getBiometryType().then(
      type => {
        // The ref starts as undefined, so a first answer of undefined dispatches nothing and the
        // settings keep their value.
        if (type === lastSeen.current) return;
        lastSeen.current = type;
        dispatch(setBiometricType(type ?? null));
      },
      error => Log.error('BiometricTypeWatcher', error),
    );
  }, [isFocused, dispatch]);

  return null;
}
