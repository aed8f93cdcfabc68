/*
 * Fires the load event of one image twice, with widths of 1120 and 1119. These ratios differ by
 * less than 0.1%, so the first one must stay in the style.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyledMarkdown } from './StyledMarkdown';

test('an image keeps its proportions when Android loads it again and rounds its size differently', async () => {
  const news = '![A map](https://garden.example/map.png)';
  await render(<StyledMarkdown>{news}</StyledMarkdown>);
  for (const width of [1120, 1119]) {
    const nativeEvent = { source: { width, height: 335 } };
    await fireEvent(screen.getByLabelText('A map'), 'load', { nativeEvent });
    expect(screen.getByLabelText('A map')).toHaveStyle({ aspectRatio: 1120 / 335 });
  }
});
