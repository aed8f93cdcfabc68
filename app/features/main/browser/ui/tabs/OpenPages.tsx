/*
 * Shows the open tabs as a scrolling list of rows, or a centred hint when there are none. A row
 * takes its texts from the stored tab and its actions from `useBrowserApi`: a press on the text
 * brings the page to the front, and the X closes it.
 */
import { ScrollView, Text, View } from 'app/design-system';
import { Globe } from 'app/design-system/icons/Globe';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { BrowserTab } from '../../rules/tabs';
import { extractHostName } from '../../rules/uris';
import { useBrowserApi, useTabList } from './useTab';

const texts = appLabels.openPages;

/** Leads to the pages that are open, and says where new ones come from. */
export function OpenPages() {
  // Both hooks run before the early return, because React needs the same hooks in each render,
  // with or without tabs. The inset is used by the list alone: a `top` of 47 gives it 67 points of
  // padding above.
  const { top } = useSafeAreaInsets();
  const tabs = useTabList();
  if (tabs.length === 0) {
    return (
      <View flex={1} px="32" alignItems="center" justifyContent="center">
        <Globe size={48} color="icon-subdued" />
        <Text variant="h6" role="heading" textAlign="center" mt="16">
          {texts.empty.title}
        </Text>
        <Text variant="body-s" color="text-subdued" textAlign="center" mt="8">
          {texts.empty.description}
        </Text>
      </View>
    );
  }
  return (
    <ScrollView contentContainerStyle={{ padding: 20, paddingTop: top + 20, gap: 12 }}>
      <Text variant="h5" role="heading">
        {texts.title}
      </Text>
      {tabs.map(tab => (
        <OpenPage key={tab.tabId} tab={tab} />
      ))}
    </ScrollView>
  );
}

/**
 * The two buttons are siblings in a plain view, not one inside the other, so a press on the X
 * doesn't also open the page.
 */
function OpenPage({ tab: { tabId, title, initialUri } }: { tab: BrowserTab }) {
  const api = useBrowserApi(tabId);
  const host = extractHostName(initialUri ?? '');
  // An empty title falls back to the host as well, which `??` wouldn't do. The second line is then
  // left out: the title News at news.example gives two lines, and no title gives the host once.
  const name = title || host;
  return (
    <View
      flexDirection="row"
      alignItems="center"
      borderRadius="16"
      backgroundColor="surface-subdued"
    >
      <StyledTouchableOpacity flex={1} p="16" onPress={() => void api.maximize()}>
        <Text variant="body-m-strong" numberOfLines={1}>
          {name}
        </Text>
        {name !== host && (
          <Text variant="body-s" color="text-subdued" numberOfLines={1}>
            {host}
          </Text>
        )}
      </StyledTouchableOpacity>
      <StyledTouchableOpacity
        p="16"
        // It reaches no further: beside it lies the page's own button.
        hitSlop={0}
        accessibilityLabel={`Close ${name}`}
        onPress={() => api.close()}
      >
        <X size={20} color="icon-subdued" />
      </StyledTouchableOpacity>
    </View>
  );
}
