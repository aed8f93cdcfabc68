/*
 * Draws one tab button with the icon and label of its `homeTabs` entry. It keeps no state: the
 * caller says whether the tab is active and what a press does.
 */
import { BOTTOM_TAB_BUTTON_HEIGHT } from 'app/core/navigation/bottomTabs';
import type { BottomTab } from 'app/core/settings/BottomTab';
import { Text } from 'app/design-system/base/Text';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { homeTabs } from './homeTabs';

type BottomTabItemProps = {
  name: BottomTab;
  active: boolean;
  /**
   * The line height is 14 for any size, so labels of 8 and 12 take up the same height.
   */
  fontSize?: number;
  onPress: () => void;
};

/** One button of the tab bar. */
export function BottomTabItem({ name, active, fontSize = 8, onPress }: BottomTabItemProps) {
  // A name without an entry would throw here, so a route needs one before it can become a tab.
  const { Icon, label } = homeTabs[name];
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
