/*
 * Shows token logos from different kinds of sources and in several sizes, the colour taken from a
 * logo, price changes and the states of a list without rows. The colour takes a detour: a badge is
 * told which token its logo belongs to, and the section reads that token's colour through a hook
 * and prints it as text.
 */
import { AssetPercentChange } from 'app/amounts/AssetPercentChange';
import { Text, View } from 'app/design-system';
import { useTokenImbued } from 'app/holdings/logoColor/TokenColorListener';
import { AssetsRetry } from 'app/holdings/ui/AssetsRetry';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { TokenWatchlistItemBone } from 'app/holdings/ui/TokenWatchlistItemBone';
import { Example } from './Example';

/**
 * A server on the local machine has to supply these. Among the sources are a path without a file
 * extension, a page in place of a picture and an empty string, so the fallbacks are drawn beside
 * the logos that load.
 */
const IMAGES = 'http://localhost:8082/images';
/**
 * Handed to the badge that retrieves the colour and to the hook that reads it. Both must name the
 * same chain and address, or the printed colour would not be that of the logo next to it.
 */
const TOKEN = { chainId: 2020, address: '0x2020000000000000000000000000000000000001' };

export function TokenSection() {
  // Printed as it comes, so a test can read it by the id "logoColor".
  const color = useTokenImbued(TOKEN.chainId, TOKEN.address);
  return (
    <>
      <Example title="Logos: a drawing, one whose address doesn't say so, a photo, no picture, none">
        <View flexDirection="row" gap="M">
          <TokenBadge source={`${IMAGES}/tokens/KEL.svg`} />
          <TokenBadge source={`${IMAGES}/tokens/WREN`} />
          <TokenBadge source={`${IMAGES}/tokens/KEL.png`} />
          <TokenBadge source="http://localhost:8082/pages/garden" />
          <TokenBadge source="" />
        </View>
      </Example>
      <Example title="With their network, in sizes">
        <View flexDirection="row" gap="M">
          {[24, 32, 36, 64].map(size => (
            <TokenBadge key={size} source={`${IMAGES}/tokens/KEL.svg`} chainId={2020} size={size} />
          ))}
        </View>
      </Example>
      <Example title="The colour that a logo gives its token">
        <View flexDirection="row" gap="M" alignItems="center">
          <TokenBadge source={`${IMAGES}/tokens/FUSD.svg`} retrieveTokenColor={TOKEN} />
          <Text testID="logoColor">{color}</Text>
        </View>
      </Example>
      <Example title="Changes of a price: up, down, none">
        <View flexDirection="row" gap="M">
          <AssetPercentChange value={1234.5} stonk minimumFractionDigits={2} />
          <AssetPercentChange value={-3.456} />
          <AssetPercentChange value={0} minimumFractionDigits={2} />
        </View>
      </Example>
      <Example title="A row that loads, and a list without rows">
        <TokenWatchlistItemBone />
        <AssetsRetry isError />
        <AssetsRetry isEmpty isNft emptyTitle="No NFTs yet" onReceive={() => undefined} />
      </Example>
    </>
  );
}
