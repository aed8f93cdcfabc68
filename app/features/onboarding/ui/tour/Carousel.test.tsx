/*
 * Tests the carousel by the page that it reports and by the scrolling that its timer asks for. The
 * second test replaces `scrollToIndex` on the list's prototype, so the calls are recorded and
 * nothing has to scroll.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { FlatList, View } from 'react-native';
import { Carousel } from './Carousel';

const WIDTH = 300;

test('a page becomes the current one when half of it is visible', async () => {
  const onChangeIndex = jest.fn();
  await render(
    <Carousel
      testID="pages"
      data={[0, 1, 2]}
      containerWidth={WIDTH}
      onChangeIndex={onChangeIndex}
      renderItem={() => <View />}
    />,
  );
  // At a width of 300, the offsets are 420 and 450. They round to page 1 and page 2.
  for (const pages of [1.4, 1.5]) {
    await fireEvent.scroll(screen.getByTestId('pages'), {
      nativeEvent: { contentOffset: { x: pages * WIDTH, y: 0 } },
    });
  }
  expect(onChangeIndex.mock.calls).toEqual([[1], [2]]);
});

test('autoplay goes from the last page to the first, and pauses while the user drags', async () => {
  jest.useFakeTimers();
  const scrollTo = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockImplementation();
  await render(<Carousel testID="pages" data={[0, 1, 2]} autoPlay renderItem={() => <View />} />);
  const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
  const pages = screen.getByTestId('pages');

  await pass(3000);
  await fireEvent(pages, 'scrollBeginDrag', { nativeEvent: {} });
  // The ticks at 6 and 9 seconds fall into the drag and are skipped, not made up for later. Those
  // at 12 and 15 seconds give 2 and then 0.
  await pass(6000);
  await fireEvent(pages, 'scrollEndDrag', { nativeEvent: {} });
  await pass(6000);
  expect(scrollTo.mock.calls.map(([{ index }]) => index)).toEqual([1, 2, 0]);
});
