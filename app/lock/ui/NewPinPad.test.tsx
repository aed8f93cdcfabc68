/*
 * Types new PINs into the rendered pad on a fake clock and checks which ones are confirmed. `open`
 * joins the hook to the pad and returns a mock that records the confirmed PINs. The key strings
 * carry the timing: each character moves the clock, so a blank lengthens the gap between two
 * digits.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { NewPinPad } from './NewPinPad';
import { useNewPin } from './useNewPin';

const TEXTS = { title: 'New PIN', description: '' };

function Screen({ onConfirmed }: { onConfirmed: (pin: string) => Promise<void> }) {
  return <NewPinPad entry={useNewPin(onConfirmed)} texts={[TEXTS, TEXTS]} error="Try again" />;
}

/** Opens the pad. `type` presses the given keys. A blank takes as long as a key. */
async function open() {
  const { wrapper: Store } = await openTestStore();
  const onConfirmed = jest.fn(async () => undefined);
  jest.useFakeTimers();
  const { unmount } = await render(
    <Store>
      <SorrelProvider>
        <Screen onConfirmed={onConfirmed} />
      </SorrelProvider>
    </Store>,
  );
  const type = async (keys: string, secondsPerKey: number) => {
    for (const key of keys) {
      if (key !== ' ') await fireEvent.press(screen.getByTestId(`decimal-pad-${key}`));
      await act(() => jest.advanceTimersByTimeAsync(secondsPerKey * 1000));
    }
  };
  return { onConfirmed, type, unmount };
}

afterEach(() => jest.useRealTimers());

// At 0.4 seconds per key, a blank makes a gap of 0.8 seconds. At 2 seconds, even neighbouring
// digits are 2 seconds apart. One fixed length of pause therefore can't separate the entries at
// both speeds.
describe.each([0.4, 2])('typed at %s seconds per key, a new PIN', secondsPerKey => {
  test.each([
    ['is set after two equal entries', '258142 258142 ', ['258142']],
    ['is not set after a double tap that types a 0', '0258140 258140 ', []],
    ['is not set if it is typed again after a missed digit', '58140258140 258140 ', []],
    ['can be typed again after a slip', '0258140 258140 258140 ', ['258140']],
  ])('%s', async (_what, keys, pins) => {
    const { onConfirmed, type } = await open();
    await type(keys, secondsPerKey);
    expect(onConfirmed.mock.calls).toEqual(pins.map(pin => [pin]));
  });
});

test('a new PIN can be typed again in groups after a missed digit', async () => {
  const { onConfirmed, type } = await open();
  // The first group is 21280, without the 5. Gaps inside a PIN last up to 1 second, those between
  // PINs 2 seconds.
  await type(`2 12 80   ${'25 12 80   '.repeat(3)}`, 0.5);
  expect(onConfirmed.mock.calls).toEqual([['251280']]);
});

test('a new PIN is not set if the user leaves within the pause after it', async () => {
  const { onConfirmed, type, unmount } = await open();
  await type('258140 258140', 0.4);
  await unmount();
  // A timer that outlived the unmount would confirm the PIN here.
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(onConfirmed).not.toHaveBeenCalled();
});
