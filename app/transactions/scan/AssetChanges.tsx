import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { findRealSymbol } from 'app/chains/rules/findRealSymbol';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import { findKnownAsset } from 'app/holdings/findKnownAsset';
import { findOwnSymbol, type TokenAnswer } from 'app/holdings/tokens/askTokens';
import { COIN_DECIMALS } from 'kits/chains';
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

export interface AssetChangesProps {
  chainId: number;
  /** What the tokens say of themselves, by their addresses in lower case. */
  tokens: ReadonlyMap<string, TokenAnswer>;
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
export function AssetChanges({ chainId, tokens, assetsDiffs, exposures }: AssetChangesProps) {
  return (
    <>
      {assetsDiffs.length > 0 && (
        <Rows>
          {assetsDiffs.map(({ rawValue, usdValue, direction, ...change }, index) => {
            const { symbol, logoUrl, decimals, source } = describe(chainId, change, tokens);
            return (
              <View key={index} {...ROW}>
                <View flexDirection="row" alignItems="center" gap="8" flexShrink={1}>
                  <Logo url={logoUrl} />
                  <View flexShrink={1}>
                    <Text variant="body-s" color="text-subdued" numberOfLines={1}>
                      {symbol}
                    </Text>
                    <Source {...source} />
                  </View>
                </View>
                {rawValue === undefined || decimals === undefined ? (
                  <UnknownAmount />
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
        const { name, logoUrl, decimals, source } = describe(chainId, asset, tokens);
        return (
          <Rows key={index}>
            <Row name={label.approveToken}>
              <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
                {logoUrl ? <Logo url={logoUrl} /> : null}
                <View flexShrink={1}>
                  <Text variant="body-s-strong" numberOfLines={1}>
                    {name}
                  </Text>
                  <Source {...source} />
                </View>
              </View>
            </Row>
            <Row name={label.approveTo}>
              <CopyableAddress address={address} dashed textProps={{ variant: 'body-s' }} />
            </Row>
            <Allowance
              {...allowance}
              decimals={decimals}
              token={tokens.get(asset.address?.toLowerCase() ?? '')}
            />
          </Rows>
        );
      })}
    </>
  );
}

interface AllowanceProps {
  approval?: string;
  approvalForAll?: boolean;
  decimals: number | undefined;
  token: TokenAnswer | undefined;
}

function Allowance({ decimals, token, ...allowance }: AllowanceProps) {
  const { approval } = allowance;
  if (isForEverything(allowance)) {
    return (
      <Row name={label.amount}>
        <WholeText>{label.everything}</WholeText>
      </Row>
    );
  }
  // Some old tokens have no decimals. Collections have none either, and there the number is a piece's, also a zero.
  if (approval && decimals === undefined && token && token.decimals === undefined) {
    return (
      <Row name={label.amountOrId}>
        <WholeText>{approval}</WholeText>
      </Row>
    );
  }
  if (!(Number(approval) > 0)) return null;
  return (
    <Row name={label.amount}>
      {decimals === undefined ? (
        <UnknownAmount />
      ) : (
        <TokenValue rawValue={String(approval)} decimals={decimals} />
      )}
    </Row>
  );
}

/**
 * As the wallet's own lists name it. Whatever else a token is called, it calls itself: then its address, the
 * `source`, stands with the name. So it does, as a warning and with its own symbol, where a list has another one.
 * A coin has no address, but a symbol that the wallet knows.
 */
function describe(
  chainId: number,
  asset: Asset,
  tokens: AssetChangesProps['tokens'],
): Asset & { source?: SourceProps } {
  const { address = NativeTokenAddress } = asset;
  const known = findKnownAsset(chainId, address);
  const token = tokens.get(address.toLowerCase());
  const decimals =
    address === NativeTokenAddress ? COIN_DECIMALS : findDecimals(token, known ?? asset);
  const short = formatAddress(address);
  if (known) {
    const own = findOwnSymbol(token, known.symbol);
    const real =
      known.standard === 'native'
        ? findRealSymbol(chainId, known.symbol)
        : own && `${own} ${short}`;
    const source = real ? { text: real, isWarning: true } : undefined;
    return { ...known, logoUrl: known.logoUrl || asset.logoUrl, decimals, source };
  }
  if (!asset.name && !asset.symbol) return { ...asset, name: short, symbol: short, decimals };
  return { ...asset, decimals, source: { text: short } };
}

/** The contract knows best. Where it has none, a list may tell them. */
function findDecimals(
  token: TokenAnswer | undefined,
  { standard, decimals }: { standard?: string; decimals?: number },
): number | undefined {
  // Else a list could pass a token for a collection, and all that somebody has of it for one piece.
  const isPiece = standard === 'erc721' || standard === 'erc1155';
  const isMistaken = isPiece && token?.decimals;
  return !token || isMistaken ? undefined : (token.decimals ?? decimals);
}

interface SourceProps {
  text?: string;
  isWarning?: boolean;
}

const Source = ({ text, isWarning }: SourceProps) =>
  text && (
    <Text variant="body-xs" color={isWarning ? 'text-warning' : 'text-subdued'} numberOfLines={1}>
      {text}
    </Text>
  );

const WholeText = ({ children }: { children: string }) => (
  <Text variant="body-s-strong" color="text-critical" textAlign="right" flexShrink={1}>
    {children}
  </Text>
);

const UnknownAmount = () => <PrettyAmount variant="body-s-strong" color="text-critical" />;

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
