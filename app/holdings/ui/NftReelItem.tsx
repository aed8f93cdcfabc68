import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import type { ComponentProps } from 'react';

export const NFT_PLACEHOLDER = require('app/assets/placeholders/nft.png');

type NftReelItemProps = Omit<ComponentProps<typeof AdaptiveImage>, 'source'> & {
  /** What is no address shows the placeholder. */
  bannerUrl: string;
};

/** The picture of a collection, or of one of its pieces. */
export const NftReelItem = ({ bannerUrl, ...props }: NftReelItemProps) => (
  <AdaptiveImage
    source={URL.canParse(bannerUrl) ? { uri: bannerUrl } : NFT_PLACEHOLDER}
    defaultSource={NFT_PLACEHOLDER}
    // A browser would show the upper part of a large picture, and the sign of a broken one.
    transition={200}
    {...props}
  />
);
