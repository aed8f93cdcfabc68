/*
 * Renders real stacks with an iPhone's insets and reads back the top inset that each screen and
 * header gets. The screens are drawn by `TopInset`, and their looks come from the mocked table,
 * which `ScreenInsets` reads as well.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react-native';
import { SorrelProvider, Text } from 'app/design-system';
import { useWindowTopInset } from 'app/design-system/screen/CardInsets';
import { device } from 'app/platform/device';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScreenLayout } from './ScreenLayout';
import { screens } from './screens';
import { useRouteLooks } from './useRouteLooks';

// `ScreenInsets` looks names up here, so the names in the test rows must be keys of this table.
jest.mock('./screens', () => ({
  screens: { Unlock: { look: 'modal' }, Home: {}, Manage: { look: 'headerModal' }, Details: {} },
}));

const METRICS = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, right: 0, bottom: 34, left: 0 },
};
const Stack = createNativeStackNavigator();

/**
 * Joins two insets into one string, such as "0,47": first the one for the content, then the one of
 * the window.
 */
const TopInset = () => (
  <Text testID="top">{[useSafeAreaInsets().top, useWindowTopInset()].join()}</Text>
);

function Screens() {
  const toOptions = useRouteLooks();
  return (
    <Stack.Navigator screenLayout={ScreenLayout}>
      {Object.entries(screens).map(([name, look]) => (
        <Stack.Screen
          key={name}
          name={name}
          component={TopInset}
          options={screen => ({
            ...toOptions(look)(screen),
            headerRight: name === 'Manage' ? TopInset : undefined,
          })}
        />
      ))}
    </Stack.Navigator>
  );
}

// In the third row, "Home" is first and keeps 47. "Manage" is a `headerModal` above it, so its
// content and its header get 0. "Details" has no look of its own but lies above "Manage", so it
// gets 0 too. That makes four numbers for three screens.
test.each([
  ['an iPhone', ['Unlock'], [47], true],
  ['an iPhone', ['Home', 'Details'], [47, 47], true],
  // The header of "Manage" has an inset, too.
  ['an iPhone', ['Home', 'Manage', 'Details'], [47, 0, 0, 0], true],
  ['Android', ['Home', 'Manage', 'Details'], [47, 47, 47, 47], false],
])('on %s, the screens %p have the top insets %p', async (_phone, names, tops, isIOS) => {
  jest.replaceProperty(device, 'isIOS', isIOS);
  await render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <SorrelProvider>
        <NavigationContainer initialState={{ routes: names.map(name => ({ name })) }}>
          <Screens />
        </NavigationContainer>
      </SorrelProvider>
    </SafeAreaProvider>,
  );
  // Screens below the top one count as hidden, and the query would leave them out by default.
  const insets = screen.getAllByTestId('top', { includeHiddenElements: true });
  // The second number is the inset for sheets: they fill the window, even if a card opens them.
  expect(insets.map(inset => inset.props.children)).toEqual(tops.map(top => `${top},47`));
});
