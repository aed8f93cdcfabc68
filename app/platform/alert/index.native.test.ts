import { Alert, Platform } from 'react-native';
import { playAppState } from '../appState/testing/playAppState';
import { alert } from './index.native';

test('an alert that is raised while an Android app is in the background is shown once the app is active', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const tell = playAppState();
  const shown = jest.spyOn(Alert, 'alert').mockImplementation(() => undefined);
  tell('background');
  alert({ title: 'Your session has expired' });
  await new Promise(resolve => setTimeout(resolve));
  expect(shown).not.toHaveBeenCalled();
  tell('active');
  await new Promise(resolve => setTimeout(resolve));
  expect(shown).toHaveBeenCalledTimes(1);
});
