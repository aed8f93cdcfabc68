/*
 * Checks with fake screens that `RouteScreen` preloads the `next` screens in order and then draws
 * a preloaded one without waiting.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { SorrelProvider, Text } from 'app/design-system';
import { sleepAsync } from 'app/design-system/time/waiting';
import { RouteScreen } from './RouteScreen';
import { screens } from './screens';

// `RouteScreen` keeps a reference to this object, so the test can fill it later.
jest.mock('./screens', () => ({ screens: {} }));

const draw = (name: string) =>
  render(<RouteScreen route={{ name }} />, { wrapper: SorrelProvider });

test('the screens that probably come next are loaded in advance, one at a time, and rendered at once', async () => {
  const loaded: string[] = [];
  const load = (name: string, ms: number) => async () => {
    await sleepAsync(ms);
    loaded.push(name);
    return { [name]: () => <Text>{name}</Text> };
  };
  // "Third" needs 0 ms and "Second" 30, so loading both at once would finish them in the wrong
  // order.
  Object.assign(screens, {
    First: { load: load('First', 30), next: ['Second', 'Third'] },
    Second: { load: load('Second', 30) },
    Third: { load: load('Third', 0) },
  });
  await draw('First');
  await waitFor(() => expect(loaded).toEqual(['First', 'Second', 'Third']));
  await draw('Second');
  expect(screen.getByText('Second')).toBeOnTheScreen();
});
