import { alert } from 'app/platform/alert';
import { pressAlertButton } from './openAlerts';
import { cancelOpenAlerts } from './untilLock';

test.each([
  ['before the lock', false, 'agree'],
  ['after it', true, 'cancel'],
])(
  'a question is answered by what was pressed only before the lock: %s',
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

test('a notice is read also after the lock', () => {
  const close = jest.fn();
  alert({ title: 'This wallet only watches', buttons: [{ text: 'OK', onPress: close }] });
  cancelOpenAlerts();
  pressAlertButton('OK');
  expect(close).toHaveBeenCalledTimes(1);
});
