import { Alert, Platform } from 'react-native';
import { playAppState } from '../appState/testing/playAppState';
import { alert } from './index.native';

test('an alert that comes while an Android phone shows another app waits for its reader', async () => {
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
