/*
 * Shows what an account holds of a token, followed by the token's description and details. Two
 * sources feed it: `token`, the account's own record, which is required, and `info`, the server's
 * details, which may be missing. The balance comes from `token` alone, the description from `info`
 * alone, and the details mix both with the chain's config. Dollar sums pass through `Cap`, which
 * converts them with the exchange rate in the store. Where a text is missing, `FallbackString`
 * takes its place.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { copyText } from 'app/core/toast/copyText';
import { quoteText } from 'app/core/untrustedTexts/untrustedTexts';
import { Text, View } from 'app/design-system';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import appLabels from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';
import { BigNumber } from 'bignumber.js';
import type { ReactNode } from 'react';
import { Heading } from '../Heading';
import { ExpandableText } from './ExpandableText';

const label = appLabels.tokenDetails;

interface TokenOverviewProps {
  token: FungibleToken;
  /** The server's details of the token. `undefined` if the server doesn't know it. */
  info?: ProxyTokenInfo;
  /**
   * Affects only the description, which shows placeholder bars meanwhile. The balance and the
   * details are drawn from whatever is there already.
   */
  isLoading: boolean;
}

/** The account's balance of a token, and the token's details. */
export const TokenOverview = ({ token, info, isLoading }: TokenOverviewProps) => (
  <View px="20" mt="16" gap="24">
    <Balance token={token} />
    <View gap="8">
      <Heading>{label.description}</Heading>
      {isLoading ? (
        <DescriptionBones />
      ) : (
        // Remounts with each new text, because it measures its text only once.
        <ExpandableText key={info?.description} variant="body-m" initialLines={3}>
          {quoteText(info?.description) || FallbackString}
        </ExpandableText>
      )}
    </View>
    <View gap="8">
      <Heading>{label.details}</Heading>
      <Details token={token} info={info} />
    </View>
  </View>
);

/** Shown even if balances are hidden: a user who opens a token wants to see its balance. */
const Balance = ({ token }: { token: FungibleToken }) => (
  <View p="16" gap="4" borderRadius="card-image" backgroundColor="surface-subdued">
    <Text color="text-subdued">{label.balance}</Text>
    <PrettyAmount variant="h6" suffix={token.symbol} numberOfLines={3}>
      {token.balance}
    </PrettyAmount>
    <PrettyAmount withCurrency variant="body-s" color="text-subdued" numberOfLines={3}>
      {token.exchange.balance}
    </PrettyAmount>
  </View>
);

/**
 * Three full bars stand for the three lines that the description shows at first, and a shorter one
 * follows them. The numbers serve as keys, which is fine for a list that never changes.
 */
const LINES = [0, 1, 2];
const DescriptionBones = () => (
  <View gap="6">
    {LINES.map(line => (
      <View key={line} height={16}>
        <Shimmer />
      </View>
    ))}
    <View height={16} width="33%">
      <Shimmer />
    </View>
  </View>
);

/**
 * Without `info` only the network row remains, because it depends on the chain's config and not on
 * the server. A native token gets no address row.
 */
function Details({ token, info }: Pick<TokenOverviewProps, 'token' | 'info'>) {
  // An unknown chain yields an empty name. `charAt` and `slice` turn that into an empty string
  // again, and `DetailedItem` then shows the fallback. Otherwise only the first letter stays
  // large: "ODD CHAIN" becomes "Odd chain".
  const chainName = useChainConfigByChainId(token.chainId)?.chainName ?? '';
  return (
    <View borderRadius="card-image" overflow="hidden" style={{ gap: 1 }}>
      {info && (
        <>
          <DetailedItem title={label.symbol}>{info.symbol}</DetailedItem>
          {!token.isNative && (
            <DetailedItem title={label.contractAddress}>
              <ContractAddress chainId={token.chainId} address={info.contractAddress} />
            </DetailedItem>
          )}
          <DetailedItem title={label.volume24h}>
            <Cap usd={info.volume24hUsd} />
          </DetailedItem>
          <DetailedItem title={label.marketCap}>
            <Cap usd={info.marketCapUsd} />
          </DetailedItem>
        </>
      )}
      <DetailedItem title={label.network}>
        {chainName.charAt(0).toUpperCase() + chainName.slice(1).toLowerCase()}
      </DetailedItem>
    </View>
  );
}

/**
 * A string is wrapped in a text of one line, and an empty one is replaced by the fallback. Any
 * other child is placed as it is, pushed to the right by the automatic margin, so it must bring
 * its own text style and its own fallback.
 */
const DetailedItem = ({ title, children }: { title: string; children: ReactNode }) => (
  <View
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    // A long amount gets its own line: truncated, it would look like another amount.
    flexWrap="wrap"
    alignContent="center"
    gap="8"
    minHeight={48}
    px="16"
    py="8"
    backgroundColor="surface-subdued"
  >
    <Text variant="body-s" color="text-subdued">
      {title}
    </Text>
    {typeof children === 'string' ? (
      <Text flex={1} variant="body-s" color="text-on-subdued" textAlign="right" numberOfLines={1}>
        {children || FallbackString}
      </Text>
    ) : (
      <View style={{ marginLeft: 'auto' }}>{children}</View>
    )}
  </View>
);

/** A sum of US dollars in the display currency. */
function Cap({ usd }: { usd?: number }) {
  const rate = useAppSelector(selectExchangeRate);
  // The check against `undefined` keeps a sum of 0, which is a real value. Without a rate there is
  // no result at all, so that dollars never appear as if they were the display currency. With a
  // rate of 0.9, 1000 dollars become 900.
  const value = usd !== undefined && rate ? new BigNumber(usd).times(rate) : undefined;
  return (
    <PrettyPrice variant="body-s" color="text-on-subdued" abbreviate={Number.POSITIVE_INFINITY}>
      {value}
    </PrettyPrice>
  );
}

/** Opens the contract in the block explorer. If the chain has none, a tap copies the address. */
function ContractAddress({ chainId, address }: { chainId: number; address: string }) {
  const explorerUrl = useChainConfigByChainId(chainId)?.explorerUrl ?? '';
  // Slashes at the end of the explorer's address are dropped, so that exactly one precedes
  // "token". Without an explorer the text starts with "/token/", which has no scheme and therefore
  // doesn't parse as a URL below.
  const url = `${explorerUrl.replace(/\/+$/, '')}/token/${address}`;
  // This return has to stay below the hook, which must run on each render. It also keeps an empty
  // address from becoming something to tap.
  if (!address) return <Text color="text-on-subdued">{FallbackString}</Text>;
  // Decides the role, the action, the colour and the icon together, so that what the user sees
  // matches what a tap does.
  const isLink = URL.canParse(url);
  return (
    <StyledTouchableOpacity
      accessibilityRole={isLink ? 'link' : 'button'}
      flexDirection="row"
      alignItems="center"
      gap="4"
      onPress={() =>
        isLink ? LittleBrowser.open(url) : copyText(address, { content: label.copiedAddress })
      }
    >
      <Text variant="body-s" color={isLink ? 'text-highlight' : 'text-on-subdued'}>
        {formatAddress(address).toLowerCase()}
      </Text>
      {!isLink && <CopySimple size={14} color="icon-default" />}
    </StyledTouchableOpacity>
  );
}
