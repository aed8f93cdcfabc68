/*
 * Shows a quest's page over the full screen, with a native back button in a header above it. The
 * page writes its scroll position to a shared value, from which the header works out the opacity
 * of its backdrop. If the route gives no address, a not-found text takes the page's place.
 */
import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { Button, View } from 'app/design-system';
import { BlurredHeader, STRONG_BLUR } from 'app/design-system/header/BlurredHeader';
import { getFadedOpacity, type ScrollOffset } from 'app/design-system/header/scrollFade';
import { CaretLeft } from 'app/design-system/icons/CaretLeft';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { findQuestPage, readFirstPartyUrl } from '../../rules/firstPartyPages';
import { FirstPartyPage } from './FirstPartyPage';
import { NoFirstPartyPage } from './FirstPartyPageScreen';

/**
 * The part of the header below the top safe area inset.
 */
const HEADER_HEIGHT = 48;

/** The first-party page of a quest. It fills the screen, and itself leaves space for the back button. */
export function QuestDetails() {
  const { url, id = '' } = useRoute<RouteProp<MainParams, 'QuestDetails'>>().params;
  // The route's own address wins if it is accepted as first-party; otherwise the page is looked up
  // by `id`.
  const page = readFirstPartyUrl(url) ?? findQuestPage(id);
  const offset = useSharedValue(0);
  // The header stands outside the choice between page and not-found text, so the user can go back
  // in both cases.
  return (
    <View flex={1} backgroundColor="background-default">
      <QuestDetailsHeader contentOffset={offset} />
      {page ? (
        <FirstPartyPage
          uri={page}
          onScroll={y => {
            offset.value = y;
          }}
        />
      ) : (
        <NoFirstPartyPage />
      )}
    </View>
  );
}

function QuestDetailsHeader({ contentOffset }: { contentOffset: ScrollOffset }) {
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  // With an inset of 47, the header is 47 + 48 = 95 points high. The same height serves as padding
  // above the button, for the inset's share, and as the end of the fade's range.
  const height = top + HEADER_HEIGHT;
  // Only the backdrop gets this style, so the back button stays visible at every scroll position.
  const fadeIn = useAnimatedStyle(() => ({
    opacity: getFadedOpacity(contentOffset.value, 0, height),
  }));
  return (
    <BlurredHeader
      backdropStyle={[styles.backdrop, fadeIn]}
      blur={STRONG_BLUR}
      height={height}
      px="20"
      justifyContent="center"
      alignItems="flex-start"
      style={[styles.header, { paddingTop: top }]}
    >
      <Button
        variant="secondary"
        $iconOnly={{ size: 36 }}
        accessibilityLabel={commonLabel.back}
        onPress={() => navigation.goBack()}
      >
        <CaretLeft size={20} />
      </Button>
    </BlurredHeader>
  );
}

/**
 * `box-none` lets touches through the header itself but not through its children, so the backdrop
 * needs a `none` of its own.
 */
const styles = StyleSheet.create({
  /** Touches beside the back button reach the page. */
  header: { pointerEvents: 'box-none' },
  backdrop: { pointerEvents: 'none' },
});
