import { ScreenBox, Text, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { WebViewHandle } from 'app/platform/webView/types';
import type { ReactNode, Ref } from 'react';
import { FirstPartyPage } from './FirstPartyPage';

interface FirstPartyPageScreenProps {
  ref?: Ref<WebViewHandle>;
  uri?: string;
  title?: string;
  /** Shown at the right end of the header. */
  button?: ReactNode;
  /** The height that a bar at the bottom of the screen covers, in points. */
  covered?: number;
}

export const FirstPartyPageScreen = ({
  ref,
  uri,
  title,
  button,
  covered = 0,
}: FirstPartyPageScreenProps) => (
  <ScreenBox px="0" edges={['top']} style={{ paddingBottom: covered }}>
    <View px="20" pb="6">
      <TopHeader suffixButton={button}>{title || null}</TopHeader>
    </View>
    {uri ? (
      <View flex={1}>
        <FirstPartyPage ref={ref} uri={uri} title={title} />
      </View>
    ) : (
      <NoFirstPartyPage />
    )}
  </ScreenBox>
);

/** Shown if the route's parameters don't identify a page. */
export const NoFirstPartyPage = () => (
  <View flex={1} alignItems="center" justifyContent="center">
    <Text>{commonLabel.notFound}</Text>
  </View>
);
