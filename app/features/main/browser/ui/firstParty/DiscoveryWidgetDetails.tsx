/*
 * Turns the route's parameters into a page address, shows that page on the shared screen, and
 * offers to share the same address from the header. Without an address there is nothing to share,
 * so the button is left out and the screen shows its not-found text.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { MainParams } from 'app/core/navigation/routes';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { share } from 'app/platform/share';
import { findWidgetPage, readFirstPartyUrl } from '../../rules/firstPartyPages';
import { FirstPartyPageScreen } from './FirstPartyPageScreen';

/** The first-party page of a curated list of dApps. */
export function DiscoveryWidgetDetails() {
  const { params } = useRoute<RouteProp<MainParams, 'DiscoveryWidgetDetails'>>();
  const { url, id = '', title } = params;
  const page = readFirstPartyUrl(url) ?? findWidgetPage(id);
  // Sharing starts from a press that awaits nothing, so a rejection has to be caught and logged
  // here.
  const send = () =>
    page &&
    share.sendText(page, title).catch(error => Log.error('WidgetDetails - handleShare', error));
  return (
    <FirstPartyPageScreen
      uri={page}
      title={title}
      button={
        page && (
          <StyledTouchableOpacity accessibilityLabel={appLabels.discovery.share} onPress={send}>
            <ShareNetwork size={20} />
          </StyledTouchableOpacity>
        )
      }
    />
  );
}
