import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import type { TokenAnswer } from 'app/holdings/tokens/askTokens';
import type { ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { CopyableAddress } from '../review/CopyableAddress';
import { type Asset, describeAsset } from './describeAsset';
import { EVERYTHING, type Exposure, isForEverything } from './reviewRequest';
import { TokenValue } from './TokenValue';
import { useDearFirst } from './useDearFirst';

const label = appLabels.simulation;
const SLOWLY = FadeIn.duration(1000);

interface AssetChange extends Asset {
  /** An amount that nobody can tell is absent. */
  rawValue?: string;
  usdValue?: string;
  direction: 'in' | 'out';
  /** The request itself says so. Whoever lies of others can't push it down. */
  isFirst?: boolean;
}

export interface AssetChangesProps {
  chainId: number;
  /** What the tokens say of themselves, by their addresses in lower case. */
  tokens: ReadonlyMap<string, TokenAnswer>;
  assetsDiffs: readonly AssetChange[];
  exposures: readonly {
    /** Who may take it. */
    address: string;
    approval?: string;
    approvalForAll?: boolean;
    revokes?: Exposure['revokes'];
    asset: Asset;
  }[];
}

/**
 * What goes, who may take something from then on, and only then what comes: somebody may send any number of worthless
 * tokens along. As many may go as well, so what the wallet knows stands above them.
 */
export function AssetChanges({ chainId, tokens, assetsDiffs, exposures }: AssetChangesProps) {
  const changes = assetsDiffs.map(change => ({
    ...change,
    amount: change.rawValue,
    asset: describeAsset(chainId, change, tokens),
  }));
  const others = useDearFirst(
    chainId,
    changes.filter(({ direction, isFirst }) => direction === 'out' && !isFirst),
  );
  const outflows = [...changes.filter(({ isFirst }) => isFirst), ...others];
  const inflows = changes.filter(({ direction }) => direction === 'in');
  const allowances = useDearFirst(
    chainId,
    exposures.map(exposure => ({
      ...exposure,
      amount: isForEverything(exposure) ? EVERYTHING.toString() : exposure.approval,
      asset: describeAsset(chainId, exposure.asset, tokens),
    })),
  );
  const isSplit = allowances.length > 0;
  return (
    <>
      <Changes changes={isSplit ? outflows : [...outflows, ...inflows]} />
      {allowances.map(({ address, amount: _, asset, ...allowance }, index) => (
        <Rows key={index}>
          <Row name={label.approveToken}>
            <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
              {asset.logoUrl ? <Logo url={asset.logoUrl} /> : null}
              <View flexShrink={1}>
                <Text variant="body-s-strong">{asset.name}</Text>
                <Source {...asset.source} />
              </View>
            </View>
          </Row>
          <Row name={label.approveTo}>
            <CopyableAddress address={address} dashed textProps={{ variant: 'body-s' }} />
          </Row>
          <Allowance {...allowance} decimals={asset.decimals} token={asset.token} />
        </Rows>
      ))}
      {isSplit && <Changes changes={inflows} />}
    </>
  );
}

type Described = ReturnType<typeof describeAsset>;

const Changes = ({ changes }: { changes: (AssetChange & { asset: Described })[] }) =>
  changes.length > 0 && (
    <Rows>
      {changes.map(({ rawValue, usdValue, direction, asset }, index) => (
        <View key={index} {...ROW}>
          <View flexDirection="row" alignItems="center" gap="8" flexShrink={1}>
            <Logo url={asset.logoUrl} />
            <View flexShrink={1}>
              <Text variant="body-s" color="text-subdued">
                {asset.symbol}
              </Text>
              <Source {...asset.source} />
            </View>
          </View>
          {rawValue === undefined || asset.decimals === undefined ? (
            <UnknownAmount />
          ) : (
            <TokenValue
              rawValue={rawValue}
              decimals={asset.decimals}
              usdValue={usdValue}
              direction={direction}
            />
          )}
        </View>
      ))}
    </Rows>
  );

interface AllowanceProps {
  approval?: string;
  approvalForAll?: boolean;
  revokes?: Exposure['revokes'];
  decimals: number | undefined;
  token: TokenAnswer | undefined;
}

function Allowance({ decimals, token, ...allowance }: AllowanceProps) {
  const { approval, revokes } = allowance;
  const isNothing = !(Number(approval) > 0);
  if (revokes === 'everything' || (isNothing && revokes && token?.decimals)) {
    return (
      <Row name={label.amount}>
        <WholeText color="text-default">{label.nothing}</WholeText>
      </Row>
    );
  }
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
  // Until the token has answered, its place is kept.
  if (isNothing && (!revokes || token)) return null;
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

interface WholeTextProps {
  color?: ColorKey;
  children: string;
}

const WholeText = ({ color = 'text-critical', children }: WholeTextProps) => (
  <Text variant="body-s-strong" color={color} textAlign="right" flexShrink={1}>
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
    <Text variant="body-s" color="text-subdued" flexShrink={1}>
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
