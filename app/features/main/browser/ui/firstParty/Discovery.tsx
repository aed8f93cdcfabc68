/*
 * Loads the fixed discovery address in the layout that the home tabs share, with the page's title
 * in the native header. The one native control is the icon button beside that title, which leads
 * to the `DiscoverySearchEngine` route; the rest of the tab is web content.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button } from 'app/design-system';
import { MagnifyingGlass } from 'app/design-system/icons/MagnifyingGlass';
import appLabels from 'app/design-system/labels/appLabels';
import { firstPartyPages } from '../../rules/firstPartyPages';
import { FirstPartyPageTab } from './FirstPartyPageTab';

const texts = appLabels.discovery;

/** The home tab with the first-party discovery page. */
export function Discovery() {
  const navigation = useCompositedMainNavigation();
  return (
    <FirstPartyPageTab
      uri={firstPartyPages.discovery}
      title={texts.screenTitle}
      button={
        <Button
          variant="subtle"
          $iconOnly={{ size: 36 }}
          accessibilityLabel={texts.search}
          onPress={() => navigation.navigate('DiscoverySearchEngine')}
        >
          <MagnifyingGlass size={20} />
        </Button>
      }
    />
  );
}
