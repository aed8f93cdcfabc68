import type { WidgetQueryItem } from 'app/core/api/discoveryApi';
import type { ScrollViewProps } from 'react-native';

interface WidgetQueryResultProps
  extends Pick<ScrollViewProps, 'contentContainerStyle' | 'keyboardDismissMode'> {
  /** As it is typed. */
  q?: string;
  /** For screens outside the Browser tab: what is pressed opens there. */
  navigateBeforePress?: boolean;
  onPressItem: (item: WidgetQueryItem) => void;
}

/** What the discovery service finds for a text; without one the account's own sites. */
export function WidgetQueryResult(_props: WidgetQueryResultProps) {
  return null;
}
