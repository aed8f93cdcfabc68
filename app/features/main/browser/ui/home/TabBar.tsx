/*
 * Draws a row of tabs with an accent line that slides under the chosen one. The parent owns the
 * choice: a press reports a new index through `onChangeIndex`, and the line and label colours move
 * only once `activeIndex` comes back changed. Each tab stores its measured place as it is laid
 * out, and the line's animated style reads the place of the active tab.
 */
import { View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { ReanimatedText } from 'app/design-system/base/Text';
import { ReanimatedView } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useState } from 'react';
import { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { browserTracking } from '../../state/browserTracking';

/**
 * The order has to match the lists that `sortByCategory` returns, since the same index picks from
 * both: 0 is everything, 1 the dApps and 2 the games.
 */
const TABS = [
  { title: appLabels.browserHome.topDApps.all, category: 'all' },
  { title: appLabels.browserHome.topDApps.dapps, category: 'dapps' },
  { title: appLabels.browserHome.topDApps.games, category: 'games' },
] as const;

/**
 * Stands in for a tab's place until its first layout event, so the line can be drawn at once.
 */
const UNMEASURED = { x: 0, width: 45 };

export interface TabBarProps {
  activeIndex: number;
  onChangeIndex: (index: number) => void;
}

/** Tabs for the categories of dApps, with a line that slides under the chosen one. */
export function TabBar({ activeIndex, onChangeIndex }: TabBarProps) {
  const [places, setPlaces] = useState<Record<number, typeof UNMEASURED>>({});
  const { x, width } = places[activeIndex] ?? UNMEASURED;
  const slide = useAnimatedStyle(() => ({
    width: withTiming(width),
    transform: [{ translateX: withTiming(x) }],
  }));
  const choose = (index: number) => {
    const tab = TABS[index];
    // A press on the active tab is neither tracked nor reported.
    if (!tab || index === activeIndex) return;
    browserTracking.switchActiveCategoryOnBrowser(tab.category);
    onChangeIndex(index);
  };
  return (
    <View role="tablist" flexDirection="row" alignItems="center" alignSelf="flex-start">
      {TABS.map(({ title, category }, index) => (
        <StyledTouchableOpacity
          key={category}
          accessibilityRole="tab"
          aria-selected={index === activeIndex}
          minWidth={44}
          alignItems="center"
          px="12"
          py="12"
          hitSlop={0}
          onLayout={({ nativeEvent: { layout } }) => {
            const place = { x: Math.ceil(layout.x), width: Math.floor(layout.width) };
            // The updater form matters because several tabs can report their layout before the
            // next render. Spreading `places` instead would drop all but the last of them.
            setPlaces(known => ({ ...known, [index]: place }));
          }}
          onPress={() => choose(index)}
          {...pressBySpace(() => choose(index))}
        >
          <TabBarLabel isActive={index === activeIndex}>{title}</TabBarLabel>
        </StyledTouchableOpacity>
      ))}
      <ReanimatedView
        position="absolute"
        bottom={0}
        left={0}
        height={2}
        backgroundColor="surface-accent-default"
        style={[{ pointerEvents: 'none' }, slide]}
      />
    </View>
  );
}

function TabBarLabel({ isActive, children }: { isActive: boolean; children: string }) {
  const color = useSorrel().colors[isActive ? 'text-default' : 'text-on-subdued'];
  const fade = useAnimatedStyle(() => ({ color: withTiming(color) }));
  return (
    <ReanimatedText variant="body-m" style={fade}>
      {children}
    </ReanimatedText>
  );
}
