/*
 * Draws an icon centred in a circle, both sized by the window's width: in a window 400 wide, the
 * circle measures 200 and the icon 100.
 */
import { View } from 'app/design-system';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { WINDOW_WIDTH } from 'app/design-system/screen/screenSizes';
import type { ComponentType } from 'react';

const SIZE = WINDOW_WIDTH / 2;

/** The icon above the description of a way to deposit. */
export const DepositMethodIcon = ({ icon: Icon }: { icon: ComponentType<IconProps> }) => (
  <View
    width={SIZE}
    height={SIZE}
    alignItems="center"
    justifyContent="center"
    borderRadius="circle"
    backgroundColor="surface-subdued"
  >
    <Icon size={SIZE / 2} color="icon-blue-default" />
  </View>
);
