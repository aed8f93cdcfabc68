import { cancelOpenAlerts, untilLock } from './untilLock';

test.each([
  ['a choice is cancelled', ['Cancel', 'Delete'], 'Delete', 'Cancel'],
  // Whoever waits for it would wait for ever.
  ['a notice is still read', ['OK'], 'OK', 'OK'],
])('once the app has locked itself, %s', (_what, texts, pressed, answer) => {
  const press = jest.fn();
  const { buttons } = untilLock({
    title: '',
    buttons: texts.map(text => ({
      text,
      style: text === 'Cancel' ? 'cancel' : 'default',
      onPress: () => press(text),
    })),
  });
  const button = buttons?.find(({ text }) => text === pressed);
  button?.onPress?.();
  cancelOpenAlerts();
  button?.onPress?.();
  expect(press.mock.calls).toEqual([[pressed], [answer]]);
});
