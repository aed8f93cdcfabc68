import {
  allowScreenCaptureAsync as allow,
  preventScreenCaptureAsync as prevent,
} from 'expo-screen-capture';
import { Platform } from 'react-native';
import { playAppState } from '../appState/testing/playAppState';
import { screenCapture } from './index.native';

jest.mock('expo-screen-capture', () => ({
  allowScreenCaptureAsync: jest.fn(async () => undefined),
  preventScreenCaptureAsync: jest.fn(async () => undefined),
}));

test('on Android, screenshots stay blocked until the app is active again', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const tell = playAppState();
  const end = screenCapture.prevent();
  expect(prevent).toHaveBeenCalledTimes(1);
  tell('background');
  // Such as a screen that closes by itself.
  end();
  await new Promise(resolve => setTimeout(resolve));
  expect(allow).not.toHaveBeenCalled();
  tell('active');
  await new Promise(resolve => setTimeout(resolve));
  expect(allow).toHaveBeenCalledTimes(1);
});
