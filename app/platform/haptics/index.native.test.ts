import { Platform } from 'react-native';
import { haptics } from './index.native';

const mockPlayed: string[] = [];
jest.mock('expo-haptics', () => ({
  ...jest.requireActual('expo-haptics'),
  /** Like Android 10, which lacks these effects. */
  async performAndroidHapticsAsync(type: string) {
    if (['confirm', 'reject'].includes(type)) throw new Error("This device doesn't support it");
    mockPlayed.push(type);
  },
}));

test('an Android phone without an effect for failures plays a long press instead', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  haptics.play('notificationError');
  haptics.play('selection');
  await new Promise(resolve => setTimeout(resolve));
  expect(mockPlayed.sort()).toEqual(['clock-tick', 'long-press']);
});
