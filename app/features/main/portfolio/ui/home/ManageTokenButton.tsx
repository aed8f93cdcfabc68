/*
 * Floats a manage button over the bottom of the portfolio list, on a gradient that fades the rows
 * out behind it, together with a button that scrolls back to the top. The selected segment decides
 * both the label and the screen that opens. Scrolling stays with the parent, which hands in the
 * offset and the function that resets it.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { Back2TopButton } from 'app/core/navigation/Back2TopButton';
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import appLabels from 'app/design-system/labels/appLabels';
import { PortfolioSegment } from 'app/holdings/portfolioSlice';
import { usePortfolioSegment } from 'app/holdings/ui/usePortfolioState';
import { useFungibleTokenIds } from 'app/holdings/ui/useTokens';
import { LinearGradient } from 'expo-linear-gradient';
import { useDeferredValue } from 'react';
import { StyleSheet } from 'react-native';
import { FadeInDown } from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

/**
 * Needs an entry for each segment that can be selected, because the component destructures the
 * result without a fallback. The const assertion keeps the routes as literals for the typed
 * navigation.
 */
const TARGETS = {
  [PortfolioSegment.Tokens]: {
    label: appLabels.manageTokens.btnManageTokens,
    route: 'ManageTokens',
  },
  [PortfolioSegment.Collections]: {
    label: appLabels.manageTokens.btnManageNfts,
    route: 'ManageNFTs',
  },
} as const;

/** At most 177 high. On a short screen it is smaller, because it would cover the message of an empty list. */
const SHADE_HEIGHT = { most: 177, share: 0.21 };
/**
 * The same colour twice, first fully transparent and then opaque, so only the opacity changes
 * along the gradient and no other tint appears in between.
 */
const SHADE = ['#0F141D00', '#0F141D'] as const;

const styles = StyleSheet.create({
  /** Touches beside the buttons reach the list. */
  bar: { pointerEvents: 'box-none' },
  shade: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: -1,
    pointerEvents: 'none',
  },
});

interface ManageTokenButtonProps {
  /**
   * Passed on to the back-to-top button and not read here.
   */
  contentOffsetY: ScrollOffset;
  scrollToTop: () => void;
}

/** A button above the tab bar. It opens the screen where the user chooses which assets the list shows. */
export function ManageTokenButton({ contentOffsetY, scrollToTop }: ManageTokenButtonProps) {
  const navigation = useCompositedMainNavigation();
  const bottom = useBottomTabHeight();
  // The shade takes 21% of the window height up to its limit: a height of 800 gives 168, while 900
  // would give 189 and is cut to 177.
  const { height } = useWindowDimensions();
  const { label, route } = TARGETS[usePortfolioSegment()];
  // The button appears together with the rows, not before them.
  if (useDeferredValue(useFungibleTokenIds().isLoading)) return null;
  // This point comes after all the hooks, since React needs them in the same order on each render.
  // The bar is placed at the tab bar's height, so it ends where the tabs begin.
  return (
    <View
      position="absolute"
      left={0}
      right={0}
      bottom={bottom}
      zIndex={1}
      pt="14"
      pb="20"
      alignItems="center"
      style={styles.bar}
    >
      <LinearGradient
        colors={SHADE}
        style={[styles.shade, { height: Math.min(SHADE_HEIGHT.most, SHADE_HEIGHT.share * height) }]}
      />
      <ReanimatedView entering={FadeInDown.delay(500)}>
        <Button variant="subtle" size="xsmall" px="12" onPress={() => navigation.navigate(route)}>
          <View flexDirection="row" alignItems="center" gap="4">
            <Text variant="body-s-strong">{label}</Text>
            <ManageTokensIcon />
          </View>
        </Button>
      </ReanimatedView>
      <Back2TopButton
        contentOffset={contentOffsetY}
        xOffset={24}
        yOffset={14}
        onPress={scrollToTop}
      />
    </View>
  );
}

/** Two sliders. */
export const ManageTokensIcon = ({ width = 13, height = 10, color = '#F1F3F9' }) => (
  <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
    <Path
      d="M.5 2h3M5 0v4M5.5 2h7M.5 8h7M9 6v4M9.5 8h3"
      stroke={color}
      strokeWidth={1}
      strokeLinecap="round"
    />
  </Svg>
);
