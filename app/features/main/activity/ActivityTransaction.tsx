/*
 * Renders the detail card of one activity: the amounts sent and received, the hash with a copy
 * button, the network and the fee. `ActivityTransaction` takes the amounts from the activity and
 * hands both directions to a single `usePrices` call, whose result goes down through `Amounts` and
 * `Amount` to `Worth`. The fee gets its coin price separately, from `useFeeCoin`. Missing prices
 * end up as `undefined` in `Fiat`, so an amount can be shown without its worth.
 */
import { skipToken } from '@reduxjs/toolkit/query/react';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { safeNumber } from 'app/amounts/safeNumber';
import { formatAddress, formatTxHash } from 'app/chains/rules/formatAddress';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { copyText } from 'app/core/toast/copyText';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import { Copy } from 'app/design-system/icons/Copy';
import appLabels from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { findKnownAsset } from 'app/holdings/findKnownAsset';
import { useFiatTokensQuery } from 'app/holdings/tokens/fiatTokens';
import type { ActivityRecord, TxToken } from 'app/transactions/activity/ActivityRecord';
import { getAmounts, hasMovedAssets } from 'app/transactions/activity/describeActivity';
import { useFeeCoin } from 'app/transactions/fees/useFees';
import type { ReactNode } from 'react';

const label = appLabels.activity.details;

/**
 * Stands in for the amounts of an activity that moved no assets. With both lists empty, neither
 * `Amounts` row appears and `usePrices` sends no query.
 */
const NOTHING = { amountsIn: [], amountsOut: [] };

interface ActivityTransactionProps {
  activity: ActivityRecord;
  /** The network hasn't accepted the transaction yet. */
  isWaiting: boolean;
}

/** The amounts that an activity moved, and the transaction's hash, network and fee. */
export function ActivityTransaction({ activity, isWaiting }: ActivityTransactionProps) {
  const { chainId, txHash } = activity;
  // A dropped transaction gets no fee row. With any other status the row stays, also while the
  // transaction is waiting.
  const isDropped = activity.receiptStatus === 'dropped';
  const { amountsIn, amountsOut } = hasMovedAssets(activity) ? getAmounts(activity) : NOTHING;
  // `label.waiting` has its own `sent` and `received` titles. The other titles are the same in
  // both states.
  const { sent, received } = isWaiting ? label.waiting : label;
  const chainConfig = useChainConfigByChainId(chainId);
  // One query covers both directions, so a token that was both sent and received is priced once
  // and both rows load together.
  const prices = usePrices(chainId, [...amountsOut, ...amountsIn]);
  const copyHash = async () => {
    // Tracked before the copy is awaited, so the tap counts even if copying fails.
    trackClick(TrackingCategory.Activity, 'Copy Transaction Hash', { tx_hash: txHash });
    await copyText(txHash, { content: label.copiedHash });
  };
  return (
    <View px="20">
      <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase" mb="12">
        {label.title}
      </Text>
      <View borderRadius="card-image" overflow="hidden" style={{ gap: 1 }}>
        <Amounts chainId={chainId} title={sent} amounts={amountsOut} prices={prices} />
        <Amounts chainId={chainId} title={received} amounts={amountsIn} prices={prices} />
        <Row title={label.hash}>
          <StyledTouchableOpacity
            flexDirection="row"
            alignItems="center"
            gap="4"
            accessibilityLabel={`Copy transaction hash ${txHash}`}
            onPress={copyHash}
          >
            <Text variant="body-s">
              {formatTxHash(txHash, { start: 8, end: 8, boldDot: true })}
            </Text>
            <Copy size={16} />
          </StyledTouchableOpacity>
        </Row>
        <Row title={label.network}>
          <Text variant="body-s">{chainConfig?.displayName ?? FallbackString}</Text>
        </Row>
        {!isDropped && (
          <Row title={label.fee}>
            <Fee activity={activity} />
          </Row>
        )}
      </View>
    </View>
  );
}

/**
 * The title keeps its full width and the content shrinks instead, so a long collection name is cut
 * off and doesn't squeeze the title.
 */
const Row = ({ title, children }: { title: string; children: ReactNode }) => (
  <View
    p="12"
    gap="12"
    minHeight={48}
    flexDirection="row"
    justifyContent="space-between"
    backgroundColor="surface-subdued"
  >
    <Text variant="body-s" color="text-subdued" flexShrink={0}>
      {title}
    </Text>
    <View alignItems="flex-end" flexShrink={1}>
      {children}
    </View>
  </View>
);

interface AmountsProps {
  chainId: number;
  title: string;
  amounts: TxToken[];
  prices: Prices;
}

/** Renders nothing if one of the amounts is unknown: the others alone would look like the whole transfer. */
function Amounts({ chainId, title, amounts, prices }: AmountsProps) {
  // Only `undefined` counts as unknown: an amount of zero keeps its line. An empty list drops the
  // whole row, such as the "sent" row of a plain receipt.
  if (amounts.length === 0 || amounts.some(({ value }) => value === undefined)) return null;
  return (
    <Row title={title}>
      {amounts.map((amount, index) => (
        <Amount key={index} chainId={chainId} amount={amount} prices={prices} />
      ))}
    </Row>
  );
}

interface AmountProps {
  chainId: number;
  amount: TxToken;
  prices: Prices;
}

/**
 * Returns a fragment, so its lines become direct children of the right-aligned column in `Row`,
 * and several amounts stack there under one title.
 */
function Amount({ chainId, amount, prices }: AmountProps) {
  const { direction, symbol, value, name } = amount;
  // Any direction other than `in` is shown as sent, with a minus sign.
  const isReceived = direction === 'in';
  return (
    <>
      <PrettyAmount
        variant="body-s"
        color={isReceived ? 'text-success' : 'text-critical'}
        prefix={isReceived ? '+' : '-'}
        suffix={symbol || FallbackString}
      >
        {value}
      </PrettyAmount>
      {hasUnverifiedName(chainId, amount) && (
        <Text variant="body-xs" color="text-subdued">
          {formatAddress(amount.tokenAddress)}
        </Text>
      )}
      {isFungible(amount) ? (
        <Worth amount={amount} prices={prices} />
      ) : (
        <Text variant="body-s" color="text-subdued" numberOfLines={1}>
          {name || appLabels.holdings.unknown.collection}
        </Text>
      )}
    </>
  );
}

/**
 * Whether the name of the token is unverified. Such a token is shown with its address, because anybody can create a
 * token with a well-known name.
 */
const hasUnverifiedName = (chainId: number, token: TxToken): boolean =>
  findKnownAsset(chainId, toTokenAddress(token))?.hasUnverifiedName ?? true;

/**
 * Decides both which tokens `usePrices` asks for and which ones `Amount` shows with a `Worth`. The
 * two must agree, or a token would wait for a price that was never requested.
 */
const isFungible = ({ tokenStandard }: TxToken) =>
  tokenStandard === 'native' || tokenStandard === 'erc20';

/**
 * The key by which tokens are deduplicated, queried and matched with prices. A token without an
 * address counts as the native one. Lower case makes `0xAB` and `0xab` the same token.
 */
const toTokenAddress = ({ tokenAddress }: TxToken) =>
  (tokenAddress || NativeTokenAddress).toLowerCase();

/**
 * Derived from the hook, so the props of the components that pass the prices on follow its return
 * value.
 */
type Prices = ReturnType<typeof usePrices>;

/** The current prices of the tokens, in the display currency. */
function usePrices(chainId: number, amounts: TxToken[]) {
  const rate = useAppSelector(selectExchangeRate);
  // If 5 of a token went out and 1 of it came back, its address is still requested once.
  const addresses = [...new Set(amounts.filter(isFungible).map(toTokenAddress))];
  const tokens = addresses.map(address => ({ chain_id: chainId, address }));
  // Without fungible tokens, as in a transfer of NFTs alone, the query is skipped, and `isLoading`
  // is then false. Otherwise each mount fetches again, because a cached price may be old.
  // `isLoading` is true only until the first data arrives, so a refetch doesn't bring the shimmer
  // back.
  const { data, isLoading } = useFiatTokensQuery(tokens.length > 0 ? { tokens } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
  // Returns a falsy value if the token has no item, the item has no price or the exchange rate is
  // missing. Addresses of items are compared as they come, so they have to be in lower case.
  const find = (token: TxToken) => {
    const item = data?.items.find(({ address }) => address === toTokenAddress(token));
    // With a price of 2 USD and a rate of 0.9, the result is 1.8 in the display currency.
    return item?.price.usdPrice && rate && safeNumber(item.price.usdPrice).times(rate);
  };
  return { isLoading, find };
}

/** As high as the text that takes its place. */
const PRICE_PLACE = { width: 50, height: 20 };

function Worth({ amount, prices }: { amount: TxToken; prices: Prices }) {
  if (prices.isLoading) return <Shimmer initialLayout={PRICE_PLACE} />;
  const price = prices.find(amount);
  // A price of 1.8 and an amount of 3 give 5.4. If either is missing, the falsy operand itself
  // reaches `Fiat`, which turns it into `undefined`.
  return <Fiat>{price && amount.value && price.times(amount.value)}</Fiat>;
}

const Fiat = ({
  children,
}: {
  /**
   * `false` is allowed because callers pass `condition && number` directly.
   */
  children: Parameters<typeof PrettyPrice>[0]['children'] | false;
}) => (
  <PrettyPrice
    variant="body-s"
    color="text-subdued"
    prefix="≈"
    prefixGap
    acceptContinuousZerosAfterDot={4}
  >
    {children || undefined}
  </PrettyPrice>
);

/**
 * The checks compare with `undefined` and not for truthiness, so a fee of 0 still gets a worth of
 * 0. The coin's price is used as `useFeeCoin` returns it, without the exchange rate that
 * `usePrices` applies.
 */
function Fee({ activity: { chainId, transactionFeeInNative: fee } }: { activity: ActivityRecord }) {
  const { symbol, price } = useFeeCoin(chainId);
  return (
    <>
      <PrettyAmount
        variant="body-s-strong"
        suffix={symbol ?? FallbackString}
        interpolateFractionDigits
        interpolateFractionDigitsBuffer={8}
      >
        {fee}
      </PrettyAmount>
      <Fiat>{price !== undefined && fee !== undefined && safeNumber(price).times(fee)}</Fiat>
    </>
  );
}
