import { toSafeIcon } from 'app/connections/toSafeIcon';
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';

const PLACEHOLDER = require('app/assets/placeholders/site.png');

type FaviconProps = Omit<ViewProps, 'children'> & {
  /** A placeholder is shown until the image has loaded, or if it can't be loaded. */
  uri?: string;
  size?: number;
};

/** The logo of a site on a tile. */
export const Favicon = ({ uri = '', size = 48, ...props }: FaviconProps) => (
  <View
    aria-hidden
    width={size}
    height={size}
    backgroundColor="surface-subdued"
    borderRadius="16"
    overflow="hidden"
    {...props}
  >
    <AdaptiveImage
      source={{ uri: toSafeIcon(uri) }}
      size={size}
      defaultSource={PLACEHOLDER}
      contentFit="contain"
      recyclingKey={uri}
    />
  </View>
);
