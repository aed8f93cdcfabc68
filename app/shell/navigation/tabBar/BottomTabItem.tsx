import { BOTTOM_TAB_BUTTON_HEIGHT } from 'app/core/navigation/tabBar/useBottomTabHeight';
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
import { tabLabels } from './tabLabels';

const icons: Record<BottomTab, ComponentType<IconProps>> = {
  [BottomTab.Portfolio]: House,
  [BottomTab.Discovery]: FlyingSaucer,
  [BottomTab.Browser]: Globe,
  [BottomTab.RovudAvevov]: Scroll,
  [BottomTab.Activity]: Lightning,
  [BottomTab.Notifications]: Bell,
};

type BottomTabItemProps = {
  name: BottomTab;
  active: boolean;
  fontSize?: number;
  onPress: () => void;
};

/** One button of the tab bar. */
export function BottomTabItem({ name, active, fontSize = 8, onPress }: BottomTabItemProps) {
  const Icon = icons[name];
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
        {tabLabels[name]}
      </Text>
    </BouncingPressable>
  );
}
