import { render, screen, waitFor } from '@testing-library/react-native';
import { SorrelProvider, Text } from 'app/design-system';
import { sleepAsync } from 'app/design-system/time/waiting';
import { RouteScreen } from './RouteScreen';
import { screens } from './screens';

jest.mock('./screens', () => ({ screens: {} }));

const draw = (name: string) =>
  render(<RouteScreen route={{ name }} />, { wrapper: SorrelProvider });

test('the likely next screen is loaded beforehand and drawn without a pause', async () => {
  const loaded: string[] = [];
  const load = (name: string) => async () => {
    await sleepAsync(30);
    loaded.push(name);
    return { [name]: () => <Text>{name}</Text> };
  };
  Object.assign(screens, {
    First: { load: load('First'), next: ['Second'] },
    Second: { load: load('Second') },
  });
  await draw('First');
  await waitFor(() => expect(loaded).toEqual(['First', 'Second']));
  await draw('Second');
  expect(screen.getByText('Second')).toBeOnTheScreen();
});
