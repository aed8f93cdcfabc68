/*
 * Renders what a request would do to the user's assets: one group of rows for each allowance, then
 * one group for everything sent or received. Each asset is first described from the chain and the
 * token contracts' responses, then the lists are sorted with known assets on top, and only then
 * are they drawn. A figure that can't be worked out is shown as unknown in the critical colour
 * instead of being left out. `ROW` and `Rows` are exported so that other lists can have the same
 * look.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { safeNumber } from 'app/amounts/safeNumber';
import { Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import type { TokenAnswer } from 'app/holdings/ui/useTokenAnswers';
import type { ReactNode } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { CopyableAddress } from '../review/CopyableAddress';
import { type Asset, describeAsset } from './describeAsset';
import { UNLIMITED_ALLOWANCE } from './reviewRequest';
import { TokenValue } from './TokenValue';

const label = appLabels.simulation;
/**
 * Built once and shared by the groups, which fade in over one second when they are mounted.
 */
const SLOWLY = FadeIn.duration(1000);

/**
 * A change is itself an asset with an amount added, so it can be passed to `describeAsset`
 * directly. An exposure holds its asset in a separate field.
 */
interface AssetChange extends Asset {
  /** `undefined` if unknown. */
  rawValue?: string;
  usdValue?: string;
  direction: 'in' | 'out';
}

interface AssetChangesProps {
  chainId: number;
  /** The responses of the tokens' contracts, by address in lower case. */
  tokens: ReadonlyMap<string, TokenAnswer>;
  assetsDiffs: readonly AssetChange[];
  exposures: readonly {
    /** The spender. */
    address: string;
    /**
     * Undivided, as the contract counts it. For an NFT collection, the same field holds a token
     * ID.
     */
    approval?: string;
    approvalForAll?: boolean;
    asset: Asset;
  }[];
}

/** Lists the allowances that a request grants, then the assets that it sends and receives. */
export function AssetChanges({ chainId, tokens, assetsDiffs, exposures }: AssetChangesProps) {
  const describe = (asset: Asset) => describeAsset(chainId, asset, tokens);
  // `map` creates new arrays here and below. `putKnownFirst` sorts in place, so passing it the
  // props themselves would reorder the caller's data.
  const allowances = exposures.map(exposure => ({ ...exposure, asset: describe(exposure.asset) }));
  const changes = assetsDiffs.map(change => ({ ...change, asset: describe(change) }));
  return (
    <>
      {putKnownFirst(allowances).map(({ address, asset, ...allowance }, index) => (
        <Rows key={index}>
          <Row name={label.approveToken}>
            <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
              {asset.logoUrl ? <Logo url={asset.logoUrl} /> : null}
              <View flexShrink={1}>
                <Text variant="body-s-strong">{asset.name}</Text>
                <Source>{asset.source}</Source>
              </View>
            </View>
          </Row>
          <Row name={label.approveTo}>
            <CopyableAddress address={address} dashed textProps={{ variant: 'body-s' }} />
          </Row>
          <Allowance {...allowance} decimals={asset.decimals} token={asset.token} />
        </Rows>
      ))}
      <Changes changes={putKnownFirst(changes)} />
    </>
  );
}

type Described = ReturnType<typeof describeAsset>;

/** Known assets come first. Otherwise a request could hide them below any number of worthless tokens. */
const putKnownFirst = <Item extends { asset: Described }>(items: Item[]): Item[] =>
  items.sort((a, b) => Number(b.asset.isKnown) - Number(a.asset.isKnown));

/**
 * Draws nothing for an empty list. An amount needs both the raw value and the decimals: 1500000
 * means 1.5 with 6 decimals and 1500000 with none. Both are compared with `undefined`, so that a
 * token with 0 decimals still gets its amount.
 */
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
              <Source>{asset.source}</Source>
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
  /**
   * `undefined` alone doesn't tell whether the contract has no decimals or its response is
   * missing. `token` is passed along to distinguish the two.
   */
  decimals: number | undefined;
  token: TokenAnswer | undefined;
}

/**
 * Chooses one of four displays, and the order matters: unlimited access, no amount at all, a
 * number of unclear meaning, and an ordinary amount.
 */
function Allowance({ approval, approvalForAll, decimals, token }: AllowanceProps) {
  // Comes first because access to a whole collection may be granted without any amount. An amount
  // counts as unlimited from the threshold upwards, not only when it equals it.
  if (approvalForAll || safeNumber(approval).gte(String(UNLIMITED_ALLOWANCE))) {
    return (
      <Row name={label.amount}>
        <WholeText>{label.everything}</WholeText>
      </Row>
    );
  }
  if (approval === undefined) return null;
  // A contract that returns no decimals is either an old token, where the number is an amount, or an NFT collection,
  // where it is a token ID.
  if (decimals === undefined && token && token.decimals === undefined) {
    // The number is shown undivided, since 7 may be seven units or the item with ID 7. The row's
    // name mentions both readings.
    return (
      <Row name={label.amountOrId}>
        <WholeText>{approval}</WholeText>
      </Row>
    );
  }
  // If the decimals are still missing here, the contract's response can't settle what the number
  // means, so it is marked as unknown instead of being shown without a decimal point.
  return (
    <Row name={label.amount}>
      {decimals === undefined ? (
        <UnknownAmount />
      ) : (
        <TokenValue rawValue={approval} decimals={decimals} />
      )}
    </Row>
  );
}

const Source = ({ children }: { children: string | undefined }) =>
  children && (
    <Text variant="body-xs" color="text-subdued" numberOfLines={1}>
      {children}
    </Text>
  );

/**
 * Sets no line limit and may shrink, so a long number wraps and can be read to its last digit.
 */
const WholeText = ({ children }: { children: string }) => (
  <Text variant="body-s-strong" color="text-critical" textAlign="right" flexShrink={1}>
    {children}
  </Text>
);

/**
 * Passes no value, which leaves it to `PrettyAmount` how a missing figure looks.
 */
const UnknownAmount = () => <PrettyAmount variant="body-s-strong" color="text-critical" />;

/**
 * `as const` keeps the literal types. Widened to `string`, values such as `'row'` would no longer
 * fit the view's props when spread.
 */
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

/**
 * The one-point gap lets the background show through as a line between rows, and the hidden
 * overflow clips their corners to the rounded border.
 */
export const Rows = ({ children }: { children: ReactNode }) => (
  <ReanimatedView entering={SLOWLY} borderRadius="12" overflow="hidden" style={{ gap: 1 }}>
    {children}
  </ReanimatedView>
);

/**
 * The changes list draws this even for an asset without a logo, whereas an allowance row omits it.
 */
const Logo = ({ url }: { url: string | undefined }) => (
  <View borderRadius="circle" overflow="hidden">
    <AdaptiveImage source={{ uri: url ?? '' }} size={24} />
  </View>
);
