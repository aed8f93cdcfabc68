import { readTitle } from 'app/connections/readName';
import { HostText } from 'app/connections/ui/HostText';
import { useAppSelector } from 'app/core/store/hooks';
import { ReanimatedView, Text, View } from 'app/design-system';
import { File } from 'app/design-system/icons/File';
import { X } from 'app/design-system/icons/X';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { SpringPreset } from 'app/design-system/motion/springs';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { extractHostName } from '../../rules/uris';
import { browserSelectors } from '../../state/browserSlice';
import { useRemoval } from '../sites/useRemoval';
import { BookmarkToggle } from '../spotlight/BookmarkToggle';
import { useBrowserApi, useNavigateState, useTabItem } from '../tabs/useTab';

const BUTTON = 28;
const ZOOM = 1.1;
/** The height of two lines, even with only one: the screenshots of a row must be aligned. */
const HEAD = 32;

interface TabCardProps {
  tabId: string;
  tabWidth: number;
  thumbnailHeight: number;
  onRequestClose: () => void;
}

/** An open tab. A press brings it to the front. */
export const TabCard = memo(function TabCard({
  tabId,
  tabWidth,
  thumbnailHeight,
  onRequestClose,
}: TabCardProps) {
  const api = useBrowserApi(tabId);
  const page = useNavigateState(tabId);
  const lastUrl = useTabItem(tabId)?.initialUri ?? '';
  const { name, host } = useTabTexts(tabId);
  // After a tab is closed, this same card shows the next one, which a double tap would close too.
  const remove = useRemoval();
  const scale = useSharedValue(1);
  const zoom = useAnimatedStyle(() => ({
    transform: [{ scale: withSpring(scale.value, SpringPreset.common) }],
  }));
  return (
    <View width={tabWidth}>
      <BouncingPressable
        containerProps={{ accessibilityLabel: name ? `${name} ${host}` : host }}
        pt="8"
        backgroundColor="surface-subdued"
        borderRadius="12"
        overflow="hidden"
        style={{ paddingBottom: BUTTON + 16 }}
        onPressIn={() => {
          scale.value = ZOOM;
        }}
        onPressOut={() => {
          scale.value = 1;
        }}
        onPress={() => {
          api.maximize();
          onRequestClose();
        }}
      >
        <View minHeight={HEAD} justifyContent="center" px="8" mb="8">
          {name && (
            <Text variant="body-xs" textAlign="center" numberOfLines={1}>
              {name}
            </Text>
          )}
          <HostText variant="body-xs" textAlign="center">
            {host}
          </HostText>
        </View>
        <View overflow="hidden" backgroundColor="surface-default">
          <ReanimatedView
            alignItems="center"
            justifyContent="center"
            style={[{ width: tabWidth, height: thumbnailHeight }, zoom]}
          >
            <TabThumbnail tabId={tabId} />
          </ReanimatedView>
        </View>
      </BouncingPressable>
      <View flexDirection="row" justifyContent="space-between" style={styles.buttons}>
        {/* After the app's start, a tab has no page until it is shown. */}
        <BookmarkToggle id={page?.url ?? lastUrl} disabled={page?.loading} />
        <StyledTouchableOpacity
          width={BUTTON}
          height={BUTTON}
          alignItems="center"
          justifyContent="center"
          borderRadius="circle"
          backgroundColor="surface-secondary-default"
          accessibilityLabel={formatString(appLabels.tabSheet.tabs.close, name ?? host)}
          onPress={() => remove(() => api.close())}
        >
          <X size={16} />
        </StyledTouchableOpacity>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  /** Lies over the card. Presses between the buttons reach the card. */
  buttons: { position: 'absolute', left: 8, right: 8, bottom: 8, pointerEvents: 'box-none' },
});

/**
 * The name and the host of a tab's page. While a page of another site loads, the host is still that of the last page,
 * which is displayed until then.
 */
function useTabTexts(tabId: string) {
  const tab = useTabItem(tabId);
  const page = useNavigateState(tabId);
  const isUnnamed = page?.loading && tab?.title == null;
  return {
    name: isUnnamed ? commonLabel.loadingWithDot : readTitle(tab?.title || page?.title),
    host:
      extractHostName((page?.isDisplayed && page.url) || tab?.initialUri || '') || FallbackString,
  };
}

const useScreenShot = (tabId: string): string | null =>
  useAppSelector(
    ({ browser }) =>
      browserSelectors.screenshot.selectById(browser.screenShoot, tabId)?.source ?? null,
  );

/** The last screenshot of a tab's page, or an icon. */
const TabThumbnail = memo(function TabThumbnail({ tabId }: { tabId: string }) {
  const source = useScreenShot(tabId);
  if (!source) return <File weight="fill" size={40} color="icon-subdued" />;
  return (
    <RemoteImage
      source={{ uri: source }}
      contentFit="cover"
      // Users recognise a page by its top.
      contentPosition="top"
      style={{ width: '100%', height: '100%' }}
    />
  );
});
