import { ModalControl } from './useModalControl';

test('a sheet whose owner has left is taken away, should the kit keep it open', () => {
  jest.useFakeTimers();
  const control = new ModalControl();
  control.present();
  control.onMount();
  control.onAnimate(0);
  control.leave();
  expect(control.turn).toBe(0);
  jest.runAllTimers();
  expect(control.turn).toBe(1);
});
