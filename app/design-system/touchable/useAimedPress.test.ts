/*
 * Checks which of two quick presses reach the handler, depending on control, time, distance and
 * kind of event. All controls share one mock, so the number of its calls is the number of presses
 * that counted.
 */
import { renderHook } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';
import { useAimedPress } from './useAimedPress';

const press = jest.fn();

/**
 * "edit" and "done" have no group and count as two controls, while the two keys share "keypad" and
 * count as one.
 */
const useControls = () => ({
  edit: useAimedPress(press),
  done: useAimedPress(press),
  two: useAimedPress(press, 'keypad'),
  five: useAimedPress(press, 'keypad'),
});

type Control = keyof ReturnType<typeof useControls>;

/**
 * `pageY` isn't 0, because a press at 0, 0 would pass as one by keyboard.
 */
const tap = (timestamp: number, pageX = 0) => ({ nativeEvent: { pageX, pageY: 9, timestamp } });
/** A press in the same place, in the card of an iPhone's modal screen. */
const inCard = { pageX: 0, pageY: 69, screenX: 0, screenY: 9, timestamp: 1050 };
/** A press by Return or by a screen reader in a browser. */
const click = { timeStamp: 1050, nativeEvent: { pageX: 0, pageY: 0 } };

// The first press is at 1000 ms. The limits are exclusive: 590 ms and 19 points are ignored, 600
// ms or 20 points count.
test.each<[string, count: number, first: Control, second: Control, event: object | undefined]>([
  ['another control', 1, 'edit', 'done', tap(1590, 19)],
  ['another control, in a card', 1, 'edit', 'done', { nativeEvent: inCard }],
  ['another control, later', 2, 'edit', 'done', tap(1600)],
  ['another control, 20 points away', 2, 'edit', 'done', tap(1050, 20)],
  ['the same control', 2, 'edit', 'edit', tap(1050)],
  ['another key', 2, 'two', 'five', tap(1050)],
  ['another control, by keyboard in a browser', 2, 'edit', 'done', click],
  ['another control, by a screen reader on Android', 2, 'edit', 'done', { nativeEvent: {} }],
  ['another control, without an event', 2, 'edit', 'done', undefined],
])('two quick presses, the second on %s: %i count', async (_case, count, first, second, event) => {
  const { result } = await renderHook(useControls);
  const { [first]: pressFirst, [second]: pressSecond } = result.current;
  // Far from the last press of the previous case.
  pressFirst?.(tap(0, 999) as GestureResponderEvent);
  // Forgets the far press, which only moved the remembered position, kept by the module between
  // cases.
  press.mockClear();
  pressFirst?.(tap(1000) as GestureResponderEvent);
  pressSecond?.(event as GestureResponderEvent);
  expect(press).toHaveBeenCalledTimes(count);
});
