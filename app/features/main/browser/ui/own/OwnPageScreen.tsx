import { ScreenBox, Text, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { WebViewHandle } from 'app/platform/webView/types';
import type { ReactNode, Ref } from 'react';
import { OwnPage } from './OwnPage';

interface OwnPageScreenProps {
  ref?: Ref<WebViewHandle>;
  uri?: string;
  title?: string;
  /** Stands at the header's right. */
  button?: ReactNode;
  /** What a bar at the bottom of the screen covers. */
  covered?: number;
}

/** One of the maker's pages on a screen of its own. */
export const OwnPageScreen = ({ ref, uri, title, button, covered = 0 }: OwnPageScreenProps) => (
  <ScreenBox px="0" edges={['top']} style={{ paddingBottom: covered }}>
    <View px="20" pb="6">
      <TopHeader suffixButton={button}>{title || null}</TopHeader>
    </View>
    {uri ? (
      <View flex={1}>
        <OwnPage ref={ref} uri={uri} title={title} />
      </View>
    ) : (
      <NoOwnPage />
    )}
  </ScreenBox>
);

/** Where a route says too little to find its page. */
export const NoOwnPage = () => (
  <View flex={1} alignItems="center" justifyContent="center">
    <Text>{commonLabel.notFound}</Text>
  </View>
);
