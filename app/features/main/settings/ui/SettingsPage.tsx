import { ScreenBox } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { device } from 'app/platform/device';
import { screen } from 'app/platform/screen';
import type { ReactNode } from 'react';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const LEAST_BOTTOM_SPACE = 45;
/** The least height of Android's bar with soft keys. */
const BAR_HEIGHT = 24;

interface SettingsPageProps {
  title: string;
  /** The space between the rows. */
  gap?: number;
  children: ReactNode;
}

/** A column of settings that scrolls under its title. */
export function SettingsPage({ title, gap = 16, children }: SettingsPageProps) {
  const { top, bottom } = useSafeAreaInsets();
  const offset = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    offset.value = Math.floor(contentOffset.y);
  });
  const sizes = screen.getSizes();
  const hasSoftKeys =
    device.isAndroid && sizes.screen.height >= sizes.window.height + top + BAR_HEIGHT;
  return (
    <ScreenBox px="0" edges={hasSoftKeys ? ['bottom'] : []}>
      <HeaderBar title={title} translateValue={offset} />
      <Animated.ScrollView
        scrollEventThrottle={16}
        onScroll={onScroll}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          gap,
          paddingTop: 8,
          paddingHorizontal: 20,
          paddingBottom: Math.max(bottom, LEAST_BOTTOM_SPACE),
        }}
      >
        {children}
      </Animated.ScrollView>
    </ScreenBox>
  );
}
