/*
 * Draws the bar and decides what a press means. A press is first announced to the navigator as a
 * `tabPress` event. On a tab that is not shown, it then vibrates and navigates unless a listener
 * prevented it; on the shown browser tab, it leads back to the browser's home page. The bar holds
 * no selection of its own: the active tab follows from `state.index`.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { BOTTOM_TAB_BUTTON_HEIGHT, useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { BottomTab } from 'app/core/settings/BottomTab';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { Text } from 'app/design-system/base/Text';
import { View } from 'app/design-system/base/View';
import { SafeBlurView } from 'app/design-system/blur/SafeBlurView';
import { Bell } from 'app/design-system/icons/Bell';
import { FlyingSaucer } from 'app/design-system/icons/FlyingSaucer';
import { Globe } from 'app/design-system/icons/Globe';
import { House } from 'app/design-system/icons/House';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Lightning } from 'app/design-system/icons/Lightning';
import { Scroll } from 'app/design-system/icons/Scroll';
import appLabels from 'app/design-system/labels/appLabels';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { Haptick } from 'app/design-system/touchable/Haptick';
import { type ComponentType, memo } from 'react';

/**
 * Up to this many tabs, labels have size 12; from four on they shrink to 8 so that they fit side
 * by side.
 */
const FEW_TABS = 3;

type BottomTabsProps = Pick<BottomTabBarProps, 'state' | 'navigation'>;

/** The home navigator's tab bar, which lies over the tab screens. */
export const BottomTabs = memo(function BottomTabs({ state, navigation }: BottomTabsProps) {
  const height = useBottomTabHeight();

  // `isShown` is the state at the last render, before this press has changed anything.
  const press = ({ key, name }: BottomTabsProps['state']['routes'][number], isShown: boolean) => {
    // Has to come before the navigation, since listeners can only cancel what has not happened
    // yet. `target` limits the event to the listeners of this one route.
    const event = navigation.emit({ type: 'tabPress', target: key, canPreventDefault: true });
    if (isShown) {
      // Not awaited: the press is over before the browser code has loaded. Other tabs do nothing
      // when pressed again.
      if (name === BottomTab.Browser) void showBrowserHome();
    } else if (!event.defaultPrevented) {
      Haptick.tremble();
      navigation.navigate(name, {});
    }
  };

  return (
    <View
      position="absolute"
      right={0}
      bottom={0}
      left={0}
      height={height}
      borderTopWidth={1}
      borderColor="border-default"
    >
      <SafeBlurView blurType="extraDark" blurAmount={15} />
      <View role="tablist" flexDirection="row" alignItems="center" pt="6">
        {state.routes.map((route, index) => (
          <BottomTabItem
            key={route.key}
            name={route.name as BottomTab}
            active={index === state.index}
            fontSize={state.routes.length > FEW_TABS ? 8 : 12}
            onPress={() => press(route, index === state.index)}
          />
        ))}
      </View>
    </View>
  );
});

/**
 * Imports the browser's services on demand, so that drawing the bar does not load them. Later
 * calls reuse the loaded module.
 */
async function showBrowserHome(): Promise<void> {
  const { BrowserServices } = await import('app/features/main/browser/state/BrowserServices');
  BrowserServices.backToHome();
}

/**
 * `Record` makes a new `BottomTab` without an icon a compile error.
 */
const TAB_ICONS: Record<BottomTab, ComponentType<IconProps>> = {
  Portfolio: House,
  Discovery: FlyingSaucer,
  Browser: Globe,
  RovudAvevov: Scroll,
  Activity: Lightning,
  Notifications: Bell,
};

type BottomTabItemProps = {
  name: BottomTab;
  active: boolean;
  fontSize?: number;
  onPress: () => void;
};

function BottomTabItem({ name, active, fontSize = 8, onPress }: BottomTabItemProps) {
  // Icon and label come from two tables with the same keys.
  const Icon = TAB_ICONS[name];
  const label = appLabels.homeTabs[name];
  return (
    <BouncingPressable
      bounce={0.95}
      alignItems="center"
      testID="btnBottomTab"
      containerProps={{
        role: 'tab',
        'aria-selected': active,
        flex: 1,
        height: BOTTOM_TAB_BUTTON_HEIGHT,
        hitSlop: { bottom: 25 },
        ...pressBySpace(onPress),
      }}
      onPress={onPress}
    >
      <Icon
        size={24}
        weight={active ? 'fill' : 'regular'}
        color={active ? 'icon-default' : 'icon-subdued'}
      />
      <Text
        mt="4"
        color={active ? 'text-default' : 'text-subdued'}
        textAlign="center"
        numberOfLines={1}
        style={{ fontFamily: 'WorkSans-Medium', fontSize, lineHeight: 14 }}
      >
        {label}
      </Text>
    </BouncingPressable>
  );
}
