/*
 * Lays out a first-party page between the home tabs' header and the bottom tab bar, whose heights
 * become the padding around it. The page reports its scroll position, which passes through a
 * shared value to the header. The caller supplies the address, the title and a button for the
 * header, and may pass a ref to control the web view.
 */
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { Text, View } from 'app/design-system';
import type { WebViewHandle } from 'app/platform/webView/types';
import { MarbleHeader, useMarbleHeaderHeight } from 'app/wallets/ui/MarbleHeader';
import type { ReactNode, Ref } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { FirstPartyPage } from './FirstPartyPage';

interface FirstPartyPageTabProps {
  ref?: Ref<WebViewHandle>;
  uri: string;
  title: string;
  /** Shown beside the title. */
  button: ReactNode;
}

/** A home tab with a first-party page, under the header that the home tabs share. */
export function FirstPartyPageTab({ ref, uri, title, button }: FirstPartyPageTabProps) {
  // A Reanimated shared value, so scrolling reaches the header without rendering this component,
  // and the page in it, again.
  const offset = useSharedValue(0);
  return (
    <View
      flex={1}
      backgroundColor="background-default"
      style={{ paddingTop: useMarbleHeaderHeight(), paddingBottom: useBottomTabHeight() }}
    >
      <FirstPartyPage
        ref={ref}
        uri={uri}
        title={title}
        onScroll={y => {
          offset.value = y;
        }}
      />
      <MarbleHeader contentOffset={offset}>
        <Text variant="h5" role="heading" flex={1} ml="12" numberOfLines={1}>
          {title}
        </Text>
        {button}
      </MarbleHeader>
    </View>
  );
}
