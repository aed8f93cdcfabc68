import type { PushMessage } from './types';

let mockPressed: PushMessage;
const mockEarlier: PushMessage[] = [];
let mockPress: (message: PushMessage) => void;
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: () => undefined,
  getInitialNotification: async () => mockEarlier.shift() ?? mockPressed,
  // A press that came earlier is reported as soon as there is a listener.
  onNotificationOpenedApp(_: unknown, listener: typeof mockPress) {
    mockPress = listener;
    queueMicrotask(() => listener(mockPressed));
  },
}));

test.each(['event', 'launch'])(
  'a press that starts the app is reported only once, with the %s first',
  async first => {
    jest.resetModules();
    const { push } = await import('./index.native');
    mockPressed = { messageId: 'one' };
    const told: unknown[] = [];
    const listen = () => push.onOpened(({ messageId }) => told.push(messageId));
    const ask = async () => told.push((await push.getInitialMessage())?.messageId);
    if (first === 'event') listen();
    await ask();
    if (first === 'launch') listen();
    await new Promise(setImmediate);
    mockPress({ messageId: 'two' });
    expect(told.filter(Boolean)).toEqual(['one', 'two']);
  },
);

test('returns the press that opened the app again on Android, although an earlier one comes first', async () => {
  const { push } = await import('./index.native');
  mockPressed = { messageId: 'three' };
  await push.getInitialMessage();
  mockEarlier.push(mockPressed);
  mockPressed = { messageId: 'four' };
  expect(await push.getInitialMessage()).toBe(mockPressed);
});
