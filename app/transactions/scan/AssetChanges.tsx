import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import { findKnownAsset } from 'app/holdings/findKnownAsset';
import type { ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { CopyableAddress } from '../review/CopyableAddress';
import { isForEverything } from './reviewRequest';
import { TokenValue } from './TokenValue';

const label = appLabels.simulation;
const SLOWLY = FadeIn.duration(1000);

interface Asset {
  /** None for the chain's coin. */
  address?: string;
  name?: string;
  symbol?: string;
  logoUrl?: string;
  decimals?: number;
}

interface AssetChangesProps {
  chainId: number;
  /** An amount that nobody can tell is absent. */
  assetsDiffs: readonly (Asset & {
    rawValue?: string;
    usdValue?: string;
    direction: 'in' | 'out';
  })[];
  exposures: readonly {
    /** Who may take it. */
    address: string;
    approval?: string;
    approvalForAll?: boolean;
    asset: Asset;
  }[];
}

/** What comes, what goes, and who may take something from then on. */
export function AssetChanges({ chainId, assetsDiffs, exposures }: AssetChangesProps) {
  return (
    <>
      {assetsDiffs.length > 0 && (
        <Rows>
          {assetsDiffs.map(({ rawValue, usdValue, direction, ...change }, index) => {
            const { symbol, logoUrl, decimals, source } = describe(chainId, change);
            return (
              <View key={index} {...ROW}>
                <View flexDirection="row" alignItems="center" gap="8" flexShrink={1}>
                  <Logo url={logoUrl} />
                  <View flexShrink={1}>
                    <Text variant="body-s" color="text-subdued" numberOfLines={1}>
                      {symbol}
                    </Text>
                    <Source address={source} />
                  </View>
                </View>
                {rawValue === undefined || decimals === undefined ? (
                  <PrettyAmount variant="body-s-strong" color="text-critical" />
                ) : (
                  <TokenValue
                    rawValue={rawValue}
                    decimals={decimals}
                    usdValue={usdValue}
                    direction={direction}
                  />
                )}
              </View>
            );
          })}
        </Rows>
      )}
      {exposures.map(({ address, asset, ...allowance }, index) => {
        const { name, logoUrl, decimals, source } = describe(chainId, asset);
        return (
          <Rows key={index}>
            <Row name={label.approveToken}>
              <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
                {logoUrl ? <Logo url={logoUrl} /> : null}
                <View flexShrink={1}>
                  <Text variant="body-s-strong" numberOfLines={1}>
                    {name}
                  </Text>
                  <Source address={source} />
                </View>
              </View>
            </Row>
            <Row name={label.approveTo}>
              <CopyableAddress address={address} dashed textProps={{ variant: 'body-s' }} />
            </Row>
            {isForEverything(allowance) ? (
              <Row name={label.amount}>
                <Text
                  variant="body-s-strong"
                  color="text-critical"
                  textAlign="right"
                  flexShrink={1}
                >
                  {label.everything}
                </Text>
              </Row>
            ) : (
              decimals !== undefined &&
              Number(allowance.approval) > 0 && (
                <Row name={label.amount}>
                  <TokenValue rawValue={String(allowance.approval)} decimals={decimals} />
                </Row>
              )
            )}
          </Rows>
        );
      })}
    </>
  );
}

/**
 * As the wallet's own lists name it. Whatever else a token is called, it calls itself: then its address, the
 * `source`, stands with the name.
 */
function describe(chainId: number, asset: Asset): Asset & { source?: string } {
  const { address = NativeTokenAddress } = asset;
  const known = findKnownAsset(chainId, address);
  if (known) return { ...known, logoUrl: known.logoUrl || asset.logoUrl };
  const short = formatAddress(address);
  if (!asset.name && !asset.symbol) return { ...asset, name: short, symbol: short };
  return { ...asset, source: short };
}

const Source = ({ address }: { address: string | undefined }) =>
  address && (
    <Text variant="body-xs" color="text-subdued" numberOfLines={1}>
      {address}
    </Text>
  );

export const ROW = {
  minHeight: 56,
  px: '12',
  py: '8',
  gap: '12',
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'space-between',
  backgroundColor: 'surface-subdued',
} as const;

const Row = ({ name, children }: { name: string; children: ReactNode }) => (
  <View {...ROW}>
    <Text variant="body-s" color="text-subdued">
      {name}
    </Text>
    {children}
  </View>
);

export const Rows = ({ children }: { children: ReactNode }) => (
  <ReanimatedView entering={SLOWLY} borderRadius="12" overflow="hidden" style={{ gap: 1 }}>
    {children}
  </ReanimatedView>
);

const Logo = ({ url }: { url: string | undefined }) => (
  <View borderRadius="circle" overflow="hidden">
    <AdaptiveImage source={{ uri: url ?? '' }} size={24} />
  </View>
);
