/*
 * Mounts the app's tab bar in two small navigators, one with every tab and one with a selection.
 * Each navigator sits in a NavigationContainer of its own, so switching tabs in one leaves the
 * other alone.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { BottomTab } from 'app/core/settings/BottomTab';
import { Text, View } from 'app/design-system';
import { BottomTabs } from 'app/shell/navigation/tabBar/BottomTabs';
import { Example } from './Example';

/**
 * Created once, outside the components. Calling it during a render would yield new component types
 * each time, and React would remount the navigator and lose the selected tab.
 */
const Tab = createBottomTabNavigator();

const few = [BottomTab.Portfolio, BottomTab.Activity];

/**
 * The names serve as React keys and as route names, so they must be unique within one list. The
 * page title is left alone by both containers, because documentTitle is disabled. Each screen
 * repeats its sentence four times, so that the text is long enough to reach behind the bar.
 */
function Home({ tabs }: { tabs: string[] }) {
  return (
    <View height={220}>
      <NavigationContainer theme={DarkTheme} documentTitle={{ enabled: false }}>
        <Tab.Navigator
          tabBar={({ state, navigation }) => <BottomTabs {...{ state, navigation }} />}
          screenOptions={{ headerShown: false }}
        >
          {tabs.map(name => (
            <Tab.Screen key={name} name={name}>
              {() => (
                <Text variant="display-m" m="L">
                  {`${name} lies behind the bar, ${name} lies behind the bar, ${name} lies behind the bar, ${name} lies behind the bar`}
                </Text>
              )}
            </Tab.Screen>
          ))}
        </Tab.Navigator>
      </NavigationContainer>
    </View>
  );
}

export function TabBarSection() {
  return (
    <>
      <Example title="All tabs">
        <Home tabs={Object.values(BottomTab)} />
      </Example>
      <Example title="The tabs of a watch-only account">
        <Home tabs={few} />
      </Example>
    </>
  );
}
