/*
 * Runs the tab bar inside a real bottom tab navigator, so that presses pass through the
 * navigator's own events and state. Each test draws the tabs it needs, presses by label, and
 * checks the selected tab and the vibrations.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { BottomTab } from 'app/core/settings/BottomTab';
import { SorrelProvider, Text } from 'app/design-system';
import { BrowserServices } from 'app/features/main/browser/state/BrowserServices';
import { haptics } from 'app/platform/haptics';
import { BottomTabs } from './BottomTabs';

const Tab = createBottomTabNavigator();

/**
 * Returns the spy on `haptics.play`. Spying again on the same method gives the same mock, so
 * `mockClear` is needed to drop the calls of earlier tests.
 */
async function draw(tabs: BottomTab[], onTabPress = Noop) {
  const tremble = jest.spyOn(haptics, 'play').mockClear();
  await render(
    <SorrelProvider>
      <NavigationContainer>
        <Tab.Navigator
          tabBar={({ state, navigation }) => <BottomTabs {...{ state, navigation }} />}
          screenOptions={{ headerShown: false }}
          screenListeners={{ tabPress: onTabPress }}
        >
          {tabs.map(name => (
            <Tab.Screen key={name} name={name}>
              {() => <Text>{`${name} screen`}</Text>}
            </Tab.Screen>
          ))}
        </Tab.Navigator>
      </NavigationContainer>
    </SorrelProvider>,
  );
  return tremble;
}

/**
 * Finds a tab by its visible label, not its route name: `Portfolio` is "Home".
 */
const press = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

test('pressing another tab shows it, with one light vibration; pressing it again does nothing', async () => {
  const tremble = await draw([BottomTab.Portfolio, BottomTab.Activity]);
  await press('Activity');
  await press('Activity');
  expect(screen.getByText('Activity screen')).toBeOnTheScreen();
  expect(screen.getByRole('tab', { name: 'Activity' })).toBeSelected();
  // Two presses, one entry: the second finds the tab already shown.
  expect(tremble.mock.calls).toEqual([['impactLight']]);
});

test('a cancelled press neither changes the tab nor vibrates', async () => {
  // Sets `defaultPrevented`, which the tab bar reads before it vibrates or navigates.
  const cancel = (event?: { preventDefault(): void }) => event?.preventDefault();
  const tremble = await draw([BottomTab.Portfolio, BottomTab.Activity], cancel);
  await press('Activity');
  expect(screen.getByRole('tab', { name: 'Home' })).toBeSelected();
  expect(tremble).not.toHaveBeenCalled();
});

test('pressing the browser tab again shows the browser’s home page, without a vibration', async () => {
  // Keeps the real method from running. The tab bar imports the module later but gets the same
  // object, so it calls this mock.
  const backToHome = jest.spyOn(BrowserServices, 'backToHome').mockReturnValue(undefined);
  const tremble = await draw([BottomTab.Browser, BottomTab.Portfolio]);
  await press('Browser');
  expect(backToHome).toHaveBeenCalledTimes(1);
  expect(tremble).not.toHaveBeenCalled();
});
