/*
 * Tests the hook by emitting the keyboard's events on `DeviceEventEmitter` and reading the shared
 * height, or the target passed to `withSpring`. The iOS events are the `Will` ones and the Android
 * events the `Did` ones, so each test has to emit the pair that its platform listens to.
 */
import { renderHook } from '@testing-library/react-native';
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import { DeviceEventEmitter } from 'react-native';
import { useSharedValue, withSpring } from 'react-native-reanimated';
import { useKeyboardAvoidingStyles } from './useKeyboardAvoidingStyles';

// Wraps the real functions, so they work as usual until a test replaces one or checks its calls.
jest.mock('react-native-reanimated', () => {
  const actual =
    jest.requireActual<typeof import('react-native-reanimated')>('react-native-reanimated');
  return {
    ...actual,
    useSharedValue: jest.fn(actual.useSharedValue),
    withSpring: jest.fn(actual.withSpring),
  };
});

// Puts back `isAndroid` and `getSizes`, which would otherwise keep their Android values in the
// next test.
afterEach(() => jest.restoreAllMocks());

test('the height is what the keyboard covers above the safe area, and 0 when it is closed', async () => {
  const { result } = await renderHook(() => useKeyboardAvoidingStyles({ bottomInset: 34 }));
  const [height] = result.current;
  // 300 less the inset of 34 gives 266.
  DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates: { height: 300 } });
  expect(height.value).toBe(266);
  // The height is 0 at once, although the content takes at least 300 ms to come down.
  DeviceEventEmitter.emit('keyboardWillHide', { duration: 0 });
  expect(height.value).toBe(0);
});

test('on Android, the height includes the navigation bar that the keyboard covers', async () => {
  jest.replaceProperty(device, 'isAndroid', true);
  const size = { width: 400, height: 800 };
  jest.spyOn(screen, 'getSizes').mockReturnValue({ window: size, screen: size });
  const { result } = await renderHook(() => useKeyboardAvoidingStyles({ bottomInset: 48 }));
  // The covered height is 800 - 500 = 300, and less the inset of 48 it is 252. Starting from the
  // reported 252 would give 204.
  DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 252, screenY: 500 } });
  expect(result.current[0].value).toBe(252);
});

test('content rises with the keyboard, although shared values change later on phones', async () => {
  // A write takes effect only in a microtask, so a read straight after it still returns the old
  // value.
  jest.mocked(useSharedValue).mockImplementation(initial => {
    let current = initial;
    return {
      get value() {
        return current;
      },
      set value(next) {
        queueMicrotask(() => {
          current = next;
        });
      },
    } as ReturnType<typeof useSharedValue<typeof initial>>;
  });
  await renderHook(() => useKeyboardAvoidingStyles({ bottomInset: 34 }));
  DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates: { height: 300 } });
  // Reading `height.value` back in the handler would give 0 here instead of 266.
  expect(withSpring).toHaveBeenLastCalledWith(-266, expect.anything());
});
