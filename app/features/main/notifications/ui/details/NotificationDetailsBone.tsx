/*
 * Draws a round icon, two short lines and a block a third of the window high while a news item is
 * loading.
 */
import { View } from 'app/design-system';
import { useScreenWidth, WINDOW_HEIGHT } from 'app/design-system/screen/screenSizes';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';

/**
 * The widths also serve as React keys, so they must differ.
 */
const LINES = [
  { width: 200, height: 15 },
  { width: 100, height: 15 },
];
const ICON = { width: 80, height: 80 };

export const NotificationDetailsBone = () => (
  <View alignItems="center" gap="20" pt="20">
    <Shimmer initialLayout={ICON} borderRadius="circle" />
    {LINES.map(line => (
      <Shimmer key={line.width} initialLayout={line} />
    ))}
    <Shimmer initialLayout={{ width: useScreenWidth() - 40, height: WINDOW_HEIGHT / 3 }} />
  </View>
);
