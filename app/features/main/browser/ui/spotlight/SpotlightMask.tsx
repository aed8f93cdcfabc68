import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { MagnifyingGlass } from 'app/design-system/icons/MagnifyingGlass';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { FadeInRight } from 'react-native-reanimated';
import { isSearchQuery } from '../../rules/uris';
import type { NavigateState } from '../../state/browserSlice';
import { HostName } from '../sites/HostName';

/** Shows the host of the page in front while the URL isn't being edited. Touches go through to the field. */
export const SpotlightMask = ({ page }: { page: NavigateState }) => (
  <ReanimatedView
    entering={FadeInRight.duration(250)}
    position="absolute"
    top={0}
    right={0}
    bottom={0}
    left={0}
    alignItems="center"
    justifyContent="center"
    style={{ pointerEvents: 'none' }}
  >
    <View maxWidth="60%">{page.isDisplayed ? <Place page={page} /> : <Waiting />}</View>
  </ReanimatedView>
);

function Place({ page: { url, title } }: { page: NavigateState }) {
  if (!url || isSearchQuery(url)) return <SearchTitle title={title} />;
  const { protocol, origin } = URL.parse(url) ?? {};
  return (
    <HostName
      // A blob URL belongs to the site that has created it.
      uri={protocol === 'blob:' ? origin : url}
      // Such as "about:blank". The page could write any text into the query or the hash.
      fallback={url.replace(/[?#].*/, '')}
      ssl
      variant="body-s"
      color="text-on-subdued"
    />
  );
}

/**
 * Shown while the next page loads. The last page is still displayed, and neither page may appear under the other's
 * host.
 */
const Waiting = () => (
  <Text variant="body-s" color="text-on-subdued">
    {commonLabel.loadingWithDot}
  </Text>
);

function SearchTitle({ title }: { title: string }) {
  if (!title) return <Text color="text-on-subdued">...</Text>;
  return (
    <View flexDirection="row" alignItems="center" gap="4">
      <MagnifyingGlass size={16} color="text-on-subdued" />
      <Text variant="body-s" color="text-on-subdued" numberOfLines={1} flexShrink={1}>
        {title}
      </Text>
    </View>
  );
}
