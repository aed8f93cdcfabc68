import { ModalControl } from './useModalControl';

beforeEach(() => jest.useFakeTimers());

test('a sheet whose owner has left is taken away, should the kit keep it open', () => {
  const control = new ModalControl();
  control.present();
  control.onMount();
  control.onAnimate(0);
  control.leave();
  expect(control.turn).toBe(0);
  jest.runAllTimers();
  expect(control.turn).toBe(1);
});

test('a sheet that stays open though it was dismissed is dismissed again until it has gone', () => {
  const control = new ModalControl();
  const dismiss = jest.fn();
  Object.assign(control.kit, { current: { present: jest.fn(), dismiss } });
  control.present();
  control.onMount();
  control.onAnimate(0);
  control.dismiss();
  jest.advanceTimersByTime(2000);
  expect(dismiss).toHaveBeenCalledTimes(3);
  control.onDismiss();
  jest.runAllTimers();
  expect(dismiss).toHaveBeenCalledTimes(3);
});
