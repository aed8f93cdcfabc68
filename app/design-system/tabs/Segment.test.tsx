/*
 * Checks that a segment control which measures itself keeps its item widths when a later layout
 * reports no size.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { Segment } from './Segment';

const ITEMS = ['Tokens', 'Collections'].map(title => ({ value: title, title }));

test('the titles keep their width while another screen covers them', async () => {
  const titles = (
    <Segment testID="titles" items={ITEMS} activedIndex={0} onChangeIndex={jest.fn()} />
  );
  await render(titles, { wrapper: SorrelProvider });
  for (const width of [312, 0]) {
    const layout = { x: 0, y: 0, width, height: width && 34 };
    await fireEvent(screen.getByTestId('titles'), 'layout', { nativeEvent: { layout } });
    // Two items have three gaps of 4: (312 - 12) / 2 = 150. Taking over the width 0 would shrink
    // them to 0.
    expect(screen.getByRole('tab', { name: 'Tokens' })).toHaveStyle({ width: 150 });
  }
});
