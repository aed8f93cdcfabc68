/*
 * Shows the page's title, host and HTTPS state at the top of the little browser, between a session
 * button and a button that closes or expands the sheet. It holds no page state: everything follows
 * from `page`, which the sheet updates as the web view reports. While the sheet is minimised, this
 * bar is the part that stays in view, so it has to offer the way back up.
 */
import { readName } from 'app/connections/readName';
import { HostText } from 'app/connections/ui/HostText';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { CaretUp } from 'app/design-system/icons/CaretUp';
import { LockSimple } from 'app/design-system/icons/LockSimple';
import { X } from 'app/design-system/icons/X';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { ZoomIn } from 'react-native-reanimated';
import type { FollowedPage } from '../../rules/followPage';
import { extractHostName } from '../../rules/uris';
import { browserTracking } from '../../state/browserTracking';
import { ManageSessionButton } from '../connection/ManageSessionButton';

/**
 * `useSheetMotion` subtracts this to find how far a minimised sheet slides down. For a sheet 800
 * points high, that is 800 - 68 - 14 = 718.
 */
export const TOP_BAR_HEIGHT = 68;
/**
 * Both sides have this width, even when the left one is empty, so the title stays centred.
 */
const SIDE = 45;
const REST_MS = 800;

interface LittleBrowserTopBarProps {
  page: FollowedPage;
  /**
   * Turns true as soon as minimising starts, not when it ends, so the right button already expands
   * the sheet during the slide.
   */
  isMinimized: boolean;
  /** Whether the page may send requests to the wallet. */
  sessionRequired: boolean;
  onClose: () => void;
  onMaximize: () => void;
}

/** Names the little browser's page, and closes or expands it. */
export function LittleBrowserTopBar({
  page,
  isMinimized,
  sessionRequired,
  onClose,
  onMaximize,
}: LittleBrowserTopBarProps) {
  // The title needs both conditions, but the host below needs only `isDisplayed`. During a later
  // load, the title can therefore read as loading while a host is still shown.
  const isKnown = page.isDisplayed && !page.loading;
  return (
    <View flexDirection="row" alignItems="center" height={TOP_BAR_HEIGHT} px="20">
      <View width={SIDE} height={SIDE} justifyContent="center" alignItems="flex-start">
        {sessionRequired && (
          <ManageSessionButton url={page.url} onPress={browserTracking.clickWalletOnBrowser} />
        )}
      </View>
      <View flex={1} alignItems="center">
        <Text variant="body-m-strong" role="heading" numberOfLines={1}>
          {isKnown
            ? readName(page.title) || appLabels.littleBrowser.name
            : commonLabel.loadingWithDot}
        </Text>
        <View flexDirection="row" alignItems="center" gap="4" maxWidth="80%">
          <Ssl url={page.loading ? '' : page.url} />
          <HostText variant="body-s" flexShrink={1}>
            {page.isDisplayed ? extractHostName(page.url, '...') : '...'}
          </HostText>
        </View>
      </View>
      <BouncingPressable
        bounce={0.9}
        containerProps={{
          width: SIDE,
          height: SIDE,
          alignItems: 'flex-end',
          justifyContent: 'center',
          accessibilityLabel: isMinimized ? appLabels.littleBrowser.expand : commonLabel.close,
        }}
        onPress={isMinimized ? onMaximize : onClose}
      >
        {isMinimized ? <CaretUp size={20} /> : <X size={20} />}
      </BouncingPressable>
    </View>
  );
}

/** Shows whether the page was loaded over HTTPS. The delay prevents flicker while the URL changes. */
function Ssl({ url }: { url: string }) {
  // The caller passes an empty string while the page loads. If a reload ends after 500 ms, the
  // value is back before the 800 ms are over, and the lock doesn't change.
  const rested = useDebounce(url, { wait: REST_MS });
  if (!rested) return null;
  // `URL.parse` returns null for text that isn't a URL instead of throwing. Such an address gets
  // the critical colour, like one with plain `http:`.
  return URL.parse(rested)?.protocol === 'https:' ? (
    <ReanimatedView entering={ZoomIn}>
      <LockSimple size={16} />
    </ReanimatedView>
  ) : (
    <LockSimple size={16} color="icon-critical" />
  );
}
