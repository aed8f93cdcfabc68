import { ModalControl } from './useModalControl';

test('a sheet whose owner has left is taken away, should the kit keep it open', () => {
  jest.useFakeTimers();
  const [closed, kept] = [false, true].map(isKept => {
    const control = new ModalControl();
    control.present();
    control.onMount();
    control.onAnimate(0);
    control.leave();
    if (!isKept) control.onDismiss();
    return control;
  });
  jest.runAllTimers();
  expect([closed?.isLost, kept?.isLost]).toEqual([false, true]);
});
