/*
 * Tests the tab view through what it renders and reports. `draw` mounts three routes inside the
 * theme provider and returns the mock that records page changes. Presses go through the titles,
 * while `swipeTo` sends one scroll event and lets the rest timer run out. The last test checks the
 * segmented control's arithmetic without rendering.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { Text } from 'react-native';
import { layoutSegment } from './Segment';
import { TabView } from './TabView';

/**
 * The hook divides scroll offsets by the screen width, so this must equal the width that the
 * component gets here.
 */
const WIDTH = 390;
const routes = ['Tokens', 'NFTs', 'Activity'].map(sceneName => ({ key: sceneName, sceneName }));

async function draw(lazy?: boolean) {
  const onChangeIndex = jest.fn();
  await render(
    <TabView
      routes={routes}
      lazy={lazy}
      onChangeIndex={onChangeIndex}
      renderScene={({ item }) => <Text testID="page">{`All ${item.sceneName}`}</Text>}
    />,
    { wrapper: SorrelProvider },
  );
  return onChangeIndex;
}

const getPages = () => screen.getAllByTestId('page').map(page => page.props.children);

async function swipeTo(pages: number) {
  const contentOffset = { x: pages * WIDTH, y: 0 };
  await fireEvent(screen.getByTestId('pages'), 'scroll', { nativeEvent: { contentOffset } });
  await act(() => jest.advanceTimersByTimeAsync(100));
}

test('pressing a title twice changes the page once', async () => {
  const onChangeIndex = await draw(true);
  expect(getPages()).toEqual(['All Tokens']);
  await fireEvent.press(screen.getByText('Activity'));
  await fireEvent.press(screen.getByText('Activity'));
  expect(getPages()).toEqual(['All Activity']);
  expect(onChangeIndex.mock.calls).toEqual([[2]]);
  expect(screen.getByRole('tab', { name: 'Activity' })).toBeSelected();
});

// 1.6 pages give ceil(1.6 - 0.5) = 2; exactly 1.5 give ceil(1.0) = 1, the earlier page.
test.each([
  [1.6, 2],
  [1.5, 1],
])('a swipe that rests at %d pages shows page %d', async (offset, page) => {
  jest.useFakeTimers();
  const onChangeIndex = await draw();
  expect(getPages()).toHaveLength(3);
  await swipeTo(offset);
  expect(onChangeIndex.mock.calls).toEqual([[page]]);
  jest.useRealTimers();
});

test('a press right after the pages have come to rest changes the page only once', async () => {
  jest.useFakeTimers();
  const onChangeIndex = await draw();
  await fireEvent.press(screen.getByText('NFTs'));
  const nativeEvent = { contentOffset: { x: WIDTH, y: 0 } };
  await fireEvent(screen.getByTestId('pages'), 'scroll', { nativeEvent });
  // This press comes before the 100 ms are over and must clear the timer, or settling at 390 would
  // report page 1 again.
  await fireEvent.press(screen.getByText('Activity'));
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(onChangeIndex.mock.calls).toEqual([[1], [2]]);
  jest.useRealTimers();
});

test('a segmented control divides its width, or keeps the width of its items', () => {
  // (300 - 4 * 4) / 3 is rounded down to 94, and each item begins 94 + 4 after the one before.
  expect(layoutSegment(3, 300, 'auto-fill')).toEqual({ itemWidth: 94, offsets: [0, 98, 196] });
  expect(layoutSegment(2, 300, { width: 60 })).toEqual({ itemWidth: 60, offsets: [0, 64] });
});
