/*
 * Renders a heading, a line that turns from plain text into an alert, and a status, then checks
 * which texts reach the mocked `announce` and in which order.
 */
import { render, screen } from '@testing-library/react-native';
import { announce } from 'app/platform/announce';
import { SorrelProvider } from '../theme/SorrelProvider';
import { Text } from './Text';

jest.mock('app/platform/announce');

const getSaid = () => jest.mocked(announce).mock.calls.map(([text]) => text);

test('alerts and statuses are announced when they appear or change, and no other text is', async () => {
  const show = (error?: string, left = 3) => (
    <SorrelProvider>
      <Text role="heading">Enter your PIN</Text>
      <Text role={error ? 'alert' : undefined}>{error ?? 'Six digits'}</Text>
      <Text role="status">
        {left} tries {'left'}
      </Text>
    </SorrelProvider>
  );
  await render(show());
  // The number and the two strings of the status are joined into one announcement.
  expect(getSaid()).toEqual(['3 tries left']);
  const line = screen.getByText('Six digits');
  await screen.rerender(show('Wrong PIN', 2));
  // Rendering the same texts again adds nothing, since the announcing effect depends on the text.
  await screen.rerender(show('Wrong PIN', 2));
  await screen.rerender(show('Locked', 2));
  expect(getSaid()).toEqual(['3 tries left', 'Wrong PIN', '2 tries left', 'Locked']);
  // Browsers announce a change only in an element that already existed.
  expect(screen.getByText('Locked')).toBe(line);
});
