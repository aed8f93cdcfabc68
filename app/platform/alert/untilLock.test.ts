import { alert } from 'app/platform/alert';
import { pressAlertButton } from './openAlerts';
import { cancelOpenAlerts } from './untilLock';

test.each([
  ['pressed before the lock', false, 'agree'],
  ['pressed after the lock', true, 'cancel'],
])(
  'the button "agree" of an open alert agrees only before the app locks: %s',
  (_when, isLocked, answer) => {
    const told: string[] = [];
    const toButton = (text: string) => ({ text, onPress: () => told.push(text) });
    alert({
      title: 'Sure?',
      buttons: [toButton('agree'), { ...toButton('cancel'), style: 'cancel' }],
    });
    if (isLocked) cancelOpenAlerts();
    pressAlertButton('agree');
    expect(told).toEqual([answer]);
  },
);

test('an alert with a single button still works after the app has locked', () => {
  const close = jest.fn();
  alert({ title: 'This wallet only watches', buttons: [{ text: 'OK', onPress: close }] });
  cancelOpenAlerts();
  pressAlertButton('OK');
  expect(close).toHaveBeenCalledTimes(1);
});
