import { renderHook } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { useKeyboardAvoidingStyles } from './useKeyboardAvoidingStyles';

test('the height is what the keyboard covers above the safe area, and 0 when it is closed', async () => {
  const { result } = await renderHook(() => useKeyboardAvoidingStyles({ bottomInset: 34 }));
  const [height] = result.current;
  DeviceEventEmitter.emit('keyboardWillShow', { endCoordinates: { height: 300 } });
  expect(height.value).toBe(266);
  DeviceEventEmitter.emit('keyboardWillHide', { duration: 0 });
  expect(height.value).toBe(0);
});
