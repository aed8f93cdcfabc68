/*
 * Lays out the scrolling part of an NFT's page: its media, collection and name, contract details
 * and properties. Everything comes from the one `nft` prop, and the metadata may be missing, so
 * the parts that read it bring their own fallbacks. The only state here is the image URL that
 * failed to load as the collection's logo.
 */
import { pluralize } from 'app/amounts/formatNumbers';
import { toLabel } from 'app/core/untrustedTexts/untrustedTexts';
import { Text, View } from 'app/design-system';
import { Hash } from 'app/design-system/icons/Hash';
import { PokerChip } from 'app/design-system/icons/PokerChip';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import { useFailure } from 'app/design-system/image/useFailure';
import appLabels from 'app/design-system/labels/appLabels';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { shortenItemId } from 'app/holdings/collections/shortenItemId';
import { memo } from 'react';
import { Heading } from '../Heading';
import { ContractRow, CopyableText, InfoRow, NetworkName, nameStandard } from '../InfoRow';
import { NftMedia } from './NftMedia';
import { NftProperties } from './NftProperties';

const label = appLabels.nftDetails;

/** The image or video of an NFT, and its details. */
export const NFTInfo = memo(function NFTInfo({ nft }: { nft: NftItem }) {
  // Thanks to `memo`, this is skipped when the parent renders again with the same `nft` object. A
  // changed NFT has to arrive as a new object to be shown.
  return (
    <>
      <NftMedia metadata={nft.metadata} />
      <Names nft={nft} />
      <Details nft={nft} />
      <NftProperties nft={nft} />
    </>
  );
});

const LOGO_SIZE = 24;

/**
 * The heading uses `||`, so a name that `toLabel` turns into an empty string gets the fallback as
 * well, not just a missing one.
 */
function Names({ nft: { collectionName, metadata } }: { nft: NftItem }) {
  const image = metadata?.image ?? '';
  // Remembers which URL failed instead of a plain flag. If the metadata later brings another
  // image, `image !== failed` holds again and the new one is tried.
  const [failed, setFailed] = useFailure<string | undefined>(undefined);
  return (
    <View mt="24" gap="12" alignItems="flex-start">
      <View
        flexDirection="row"
        alignItems="center"
        gap="8"
        maxWidth="100%"
        // Keeps its height if the NFT has no image, or the image fails to load.
        minHeight={36}
        px="12"
        py="6"
        borderRadius="32"
        backgroundColor="surface-neutral-opacity"
      >
        {image !== '' && image !== failed && (
          <RemoteImage
            source={image}
            contentFit="cover"
            style={LOGO}
            onError={() => setFailed(image)}
          />
        )}
        <Text flexShrink={1} variant="body-s" textTransform="capitalize" numberOfLines={1}>
          {collectionName}
        </Text>
      </View>
      <Text role="heading" variant="h4" numberOfLines={4}>
        {toLabel(metadata?.name) || appLabels.holdings.unknown.name}
      </Text>
    </View>
  );
}

/**
 * Half of 24 is a radius of 12, which makes the logo a circle. The constant may stand below
 * `Names`, because it is read only when the component renders.
 */
const LOGO = { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: LOGO_SIZE / 2 };

/**
 * The token ID is shortened for display, but the button copies the full one. The owned count
 * appears only for ERC-1155, where an account can hold several of the same item; a count that is 0
 * or missing shows the fallback text.
 */
const Details = ({ nft }: { nft: NftItem }) => (
  // The contract's address and the token ID are buttons. The gap keeps their touch areas apart.
  <View mt="24" gap="12">
    <Heading>{label.details}</Heading>
    <ContractRow label={label.contractAddress} address={nft.collectionAddress} />
    <InfoRow icon={PokerChip} label={label.tokenId}>
      <CopyableText label="Copy token id" text={nft.itemId} toast={label.copiedId}>
        {shortenItemId(nft.itemId)}
      </CopyableText>
    </InfoRow>
    <InfoRow icon={PokerChip} label={label.standard}>
      {nameStandard(nft.standard)}
    </InfoRow>
    {nft.standard === 'erc1155' && (
      <InfoRow icon={Hash} label={label.owned}>
        {nft.totalItems ? `${nft.totalItems} ${pluralize(nft.totalItems, 'item')}` : FallbackString}
      </InfoRow>
    )}
    <InfoRow icon={ShareNetwork} label={label.network}>
      <NetworkName chainId={nft.chainId} />
    </InfoRow>
  </View>
);
