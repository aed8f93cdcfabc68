/*
 * Drives the control by hand through the callbacks a sheet library would fire, with fake timers
 * standing in for its one-second waits.
 */
import { ModalControl } from './useModalControl';

beforeEach(() => jest.useFakeTimers());

test('a sheet whose owner has unmounted is removed, even if the library keeps it open', () => {
  const control = new ModalControl();
  control.present();
  control.onMount();
  control.onAnimate(0);
  control.leave();
  expect(control.turn).toBe(0);
  jest.runAllTimers();
  expect(control.turn).toBe(1);
});

test('a dismissed sheet that stays open is dismissed again until it has closed', () => {
  const control = new ModalControl();
  const dismiss = jest.fn();
  Object.assign(control.kit, { current: { present: jest.fn(), dismiss } });
  control.present();
  control.onMount();
  control.onAnimate(0);
  control.dismiss();
  jest.advanceTimersByTime(2000);
  // One call at the dismissal, then one retry each at 1000 and 2000 ms. `onDismiss` ends the
  // retries.
  expect(dismiss).toHaveBeenCalledTimes(3);
  control.onDismiss();
  jest.runAllTimers();
  expect(dismiss).toHaveBeenCalledTimes(3);
});
