import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { reachability } from 'app/platform/reachability';
import { AdaptiveImage } from './AdaptiveImage';

const URI = 'https://example.com/a.png';

test('a failed image gets as many tries again once the device is back online', async () => {
  jest.useFakeTimers();
  const listeners = new Set<(isReachable: boolean) => void>();
  jest.spyOn(reachability, 'subscribe').mockImplementation(listener => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  });
  // Runs the pending retry, which mounts a new image after a failure.
  const wait = () => act(async () => jest.runAllTimers());
  const fail = async () => {
    await fireEvent(screen.getByTestId('picture'), 'error', { nativeEvent: {} });
    await wait();
  };
  const shownUri = () => screen.getByTestId('picture').props.source[0].uri;
  await render(<AdaptiveImage source={{ uri: URI }} testID="picture" />);
  for (const _round of ['offline', 'on a bad connection']) {
    for (const _try of [1, 2, 3]) {
      expect(shownUri()).toBe(URI);
      await fail();
    }
    // The third failure in a row puts the placeholder in place of the image.
    expect(shownUri()).not.toBe(URI);
    // Goes through a copy, because listeners may leave or join the set while they are called.
    for (const listener of [...listeners]) listener(true);
    await wait();
  }
  expect(shownUri()).toBe(URI);
  jest.useRealTimers();
});
