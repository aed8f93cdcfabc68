/*
 * Enters PINs by touch, by screen reader and by timed key presses, and checks what reaches `check`
 * or `onEnter`. `type` turns a line of steps into the touch events that each platform would
 * report, and keeps track of the fingers that are down. The later tests need no touches: they
 * press keys on a fake clock, because there the pauses between digits decide what counts.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { appState } from 'app/platform/appState';
import { device } from 'app/platform/device';
import { View } from 'react-native';
import { PinEntry } from './PinEntry';
import { PinPad } from './PinPad';

const getKey = (key: string) => screen.getByTestId(`decimal-pad-${key}`);

type Finger = { key: string; identifier: number; timestamp: number; pageX: number; pageY: number };

/**
 * Types steps such as "+7 +3 -7 -3 5": "+" puts fingers on keys, "-" lifts one, and "x" cancels touches. A key
 * without a sign is pressed by a screen reader, which doesn't touch it.
 */
async function type(steps: string, isAndroid: boolean) {
  // The size of the pad, and its position on the screen.
  View.prototype.measure = (tell: (...frame: number[]) => void) => tell(0, 0, 300, 240, 20, 400);
  // The fingers that are down now, newest first. Every touch event goes to `firstKey`, the key on
  // which the first of them landed, even when another finger causes it.
  let fingers: Finger[] = [];
  let firstKey = '';
  const report = (event: string, changedTouches: Finger[]) =>
    fireEvent(getKey(firstKey), event, {
      nativeEvent: { ...changedTouches[0], changedTouches, touches: fingers },
    });

  // The index of a step serves as its timestamp. "+73" splits into the sign "+" and the keys 7 and
  // 3. A lone "5" lands in `sign` and leaves `keys` empty, which marks a click.
  for (const [timestamp, [sign = '', ...keys]] of steps.split(' ').entries()) {
    if (keys.length === 0) {
      await fireEvent(getKey(sign), 'click');
      continue;
    }
    if (sign !== '+') {
      const ended = fingers.filter(({ key }) => keys.includes(key));
      fingers = fingers.filter(({ key }) => !keys.includes(key));
      // React Native presses only the first key, when the last finger is lifted, and then reports the end.
      if (sign === '-' && fingers.length === 0) await userEvent.press(getKey(firstKey));
      await report(sign === '-' ? 'touchEnd' : 'touchCancel', ended);
      continue;
    }
    if (fingers.length === 0) [firstKey = ''] = keys;
    const added: Finger[] = [];
    for (const key of keys) {
      // Aims at the middle of a key, and must agree with the frame given to `measure`: columns 100
      // wide from 20, rows 60 high from 400. The 7 has index 6, so it lies at 70, 550.
      const index = '123456789.0←'.indexOf(key);
      const pageX = 70 + 100 * (index % 3);
      const pageY = 430 + 60 * Math.floor(index / 3);
      // A lifted finger frees its identifier for the next one: in "+7 +3 -7 +5", the 5 gets 0
      // again while the 3 keeps 1. This allows for two fingers at most.
      const identifier = fingers.some(finger => finger.identifier === 0) ? 1 : 0;
      const finger = { key, identifier, timestamp, pageX, pageY };
      added.push(finger);
      fingers = [finger, ...fingers];
      if (isAndroid) await report('touchStart', [finger]);
    }
    // An iPhone reports fingers that come down at once together, but to each key.
    if (!isAndroid) for (const _ of keys) await report('touchStart', added);
  }
}

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe.each([
  ['an iPhone', false],
  ['an Android phone', true],
])('on %s, a PIN is entered by', (_phone, isAndroid) => {
  // All rows must give 735124 in a single check. In the slip, the 9 comes after the sixth digit
  // and must not count. In the last row, the 1 and 2 count although their touches are cancelled.
  test.each([
    ['one finger', '+7 -7 +3 -3 +5 -5 +1 -1 +2 -2 +4 -4'],
    ['two thumbs in turn', '+7 +3 -7 +5 -3 +1 -5 +2 -1 +4 -2 -4'],
    ['two thumbs at once', '+73 -7 -3 +51 -1 -5 +24 -2 -4'],
    ['a thumb that corrects the other one', '+7 +9 -7 +← -9 +3 -← +5 -3 -5 +12 -1 +4 -2 -4'],
    ['two thumbs of which one slips at the end', '+73 -7 -3 +51 -1 -5 +2 -2 +4 +9 -4 -9'],
    ['a screen reader after two fingers have touched the pad', '+73 -7 -3 5 +12 x12 4'],
  ])('%s', async (_who, steps) => {
    jest.replaceProperty(device, isAndroid ? 'isAndroid' : 'isIOS', true);
    const check = jest.fn(async () => undefined);
    await render(<PinPad check={check} />, { wrapper: SorrelProvider });
    await type(steps, isAndroid);
    expect(check.mock.calls).toEqual([['735124']]);
  });
});

test('a digit that a second finger adds to a complete PIN counts as the next key', async () => {
  jest.replaceProperty(device, 'isIOS', true);
  const onEnter = jest.fn();
  await render(<PinEntry title="" description="" pin="73512" onEnter={onEnter} />, {
    wrapper: SorrelProvider,
  });
  await type('+4 +9 -4 -9', false);
  // `PinEntry` splits a value that is too long, so its parent gets the complete PIN before the
  // extra digit.
  expect(onEnter.mock.calls).toEqual([['735124'], ['7351249']]);
});

// After a missed digit, 12456 takes the 1 of the next try, and 124561 is refused. The remaining
// 23456 is dropped at the pause, so only the third try is read from its start.
test.each<[slip: string, typed: string, secondsPerKey?: number]>([
  ['a digit was pressed twice', '1123456 123456'],
  ['a digit was pressed twice, with a second for each key', '1123456 123456', 1],
  ['a digit was missed', '12456 123456 123456'],
  ['another digit was wrong, and the user begins again at once', '123457123456'],
  ['another digit was wrong, and the user now looks at each key', '123457 1 2 3 4 5 6'],
  ['digits were typed before the app was left', '12| 123456'],
])('the right PIN is accepted after %s', async (_slip, typed, secondsPerKey = 0.4) => {
  jest.useFakeTimers();
  // The spy must be in place before the render, because `PinEntry` subscribes in an effect. The
  // "|" step calls the listener recorded here.
  const subscribe = jest.spyOn(appState, 'subscribe');
  const check = jest.fn(async (pin: string) => {
    if (pin !== '123456') throw new Error('Wrong PIN');
  });
  await render(<PinPad check={check} />, { wrapper: SorrelProvider });
  for (const step of typed) {
    if (step === '|') await act(() => subscribe.mock.calls[0]?.[0]('background'));
    else if (step !== ' ') await fireEvent.press(getKey(step));
    await act(() => jest.advanceTimersByTimeAsync(secondsPerKey * 1000));
  }
  expect(check).toHaveBeenLastCalledWith('123456');
});
