/*
 * Draws a tab button as an icon above a label, both taken from a table by the tab's name. It holds
 * no state of its own: the parent says through `active` whether the tab is selected and learns of
 * a press through `onPress`.
 */
import { BottomTab } from 'app/core/settings/BottomTab';
import { Text } from 'app/design-system/base/Text';
import { Bell } from 'app/design-system/icons/Bell';
import { FlyingSaucer } from 'app/design-system/icons/FlyingSaucer';
import { Globe } from 'app/design-system/icons/Globe';
import { House } from 'app/design-system/icons/House';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Lightning } from 'app/design-system/icons/Lightning';
import { Scroll } from 'app/design-system/icons/Scroll';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import type { ComponentType } from 'react';
import { BOTTOM_TAB_BUTTON_HEIGHT } from './useBottomTabHeight';

/**
 * The `Record` type makes a tab without an entry a type error. Labels can differ from the tab
 * names: `Portfolio` reads "Home" and `RovudAvevov` reads "Bounties", so a label can't stand in
 * for a route name.
 */
const looks: Record<BottomTab, { Icon: ComponentType<IconProps>; label: string }> = {
  [BottomTab.Portfolio]: { Icon: House, label: 'Home' },
  [BottomTab.Discovery]: { Icon: FlyingSaucer, label: 'Discovery' },
  [BottomTab.Browser]: { Icon: Globe, label: 'Browser' },
  [BottomTab.RovudAvevov]: { Icon: Scroll, label: 'Bounties' },
  [BottomTab.Activity]: { Icon: Lightning, label: 'Activity' },
  [BottomTab.Notifications]: { Icon: Bell, label: 'Notifications' },
};

type BottomTabItemProps = {
  name: BottomTab;
  /**
   * Selects the filled icon and the stronger colors, and tells screen readers which tab is
   * selected.
   */
  active: boolean;
  /**
   * The line height stays at 14 and the label at one line, so a larger size doesn't make the
   * button taller but cuts long labels off sooner.
   */
  fontSize?: number;
  onPress: () => void;
};

/** One button of the tab bar. */
export function BottomTabItem({ name, active, fontSize = 8, onPress }: BottomTabItemProps) {
  const { Icon, label } = looks[name];
  // `hitSlop` accepts touches up to 25 below the button without changing the layout.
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
