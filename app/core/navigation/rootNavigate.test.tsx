/*
 * Mounts a small root stack on the real `navigationRef` and drives it through `Navigate`, to check
 * which routes a return to the home screen leaves open.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { Navigate, navigationRef } from './rootNavigate';
import type { MainParams, RootParams } from './routes';

const Root = createNativeStackNavigator<RootParams>();
const Main = createNativeStackNavigator<MainParams>();

const MainScreens = () => (
  <Main.Navigator>
    <Main.Screen name="Home" component={Null} />
    <Main.Screen name="Settings" component={Null} />
  </Main.Navigator>
);

test('`Navigate.home` returns to the one home screen, and closes all screens above it', async () => {
  const done = jest.fn();
  // Nothing is mounted yet, so `rootNavigate` returns without dispatching. `done` runs all the
  // same, which is the first of the two calls counted at the end.
  Navigate.home(undefined, done);
  await render(
    <NavigationContainer ref={navigationRef}>
      <Root.Navigator>
        <Root.Screen name="Main" component={MainScreens} />
        <Root.Screen name="WebView" component={Null} />
      </Root.Navigator>
    </NavigationContainer>,
  );
  await act(() => Navigate.main({ screen: 'Settings' }));
  await act(() => Navigate.webView({ uri: 'https://kestrel.example' }));
  // By now `Settings` lies over `Home` inside `Main`, and `WebView` lies over `Main`. The root
  // action pops `WebView`, and the `pop` in the params pops `Settings`.
  await act(() => Navigate.home({ screen: 'Browser' }, done));

  const [main, ...above] = navigationRef.getRootState()?.routes ?? [];
  expect(above).toEqual([]);
  expect(main?.state?.routes).toMatchObject([{ name: 'Home', params: { screen: 'Browser' } }]);
  expect(done).toHaveBeenCalledTimes(2);
});
