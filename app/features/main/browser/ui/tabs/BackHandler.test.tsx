/*
 * Mounts BackHandler in a real tab navigator and replaces the system's back button with an array
 * of listeners. One tree goes through three situations: the browser in front, a sheet above it,
 * and another tab in front. Only the first may call `goBack`, so its count stays at one.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';
import { BackHandler as SystemBack } from 'react-native';
import { BackHandler } from './BackHandler';

type Params = { Browser: undefined; Home: undefined };
const Tabs = createBottomTabNavigator<Params>();

test('the back button leads back in a page only while the browser is in front and nothing covers it', async () => {
  const listeners: Parameters<typeof SystemBack.addEventListener>[1][] = [];
  jest.spyOn(SystemBack, 'addEventListener').mockImplementation((_event, listener) => {
    // The newest listener goes to the front, because Android asks the latest one first.
    listeners.unshift(listener);
    return { remove: () => void listeners.splice(listeners.indexOf(listener), 1) };
  });
  // `some` stops at the first listener that returns true, just as a handled press goes no further.
  const press = () => act(async () => void listeners.some(listener => listener({} as never)));
  const goBack = jest.fn();
  const navigation = createNavigationContainerRef<Params>();
  // Each call creates a new `onBackPress`. The second draw thus shows that a changed callback
  // doesn't put the page's listener above the sheet's.
  const draw = () => (
    <NavigationContainer ref={navigation}>
      <Tabs.Navigator>
        <Tabs.Screen name="Browser">
          {() => <BackHandler onBackPress={() => goBack()} />}
        </Tabs.Screen>
        <Tabs.Screen name="Home">{() => null}</Tabs.Screen>
      </Tabs.Navigator>
    </NavigationContainer>
  );
  const { rerender } = await render(draw());
  await press();
  expect(goBack).toHaveBeenCalledTimes(1);

  const sheet = SystemBack.addEventListener('hardwareBackPress', () => true);
  await rerender(draw());
  await press();
  sheet.remove();
  // The navigator keeps the Browser screen mounted, so the listener has to go because of the lost
  // focus.
  await act(async () => navigation.navigate('Home'));
  await press();
  expect(goBack).toHaveBeenCalledTimes(1);
});
