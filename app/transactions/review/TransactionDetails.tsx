/*
 * Draws a transaction as two cards of labelled rows: the addresses first, then the network, the
 * fee and the speed. The network's name is read from the store, while the fee, its loading state
 * and the chosen speed come from the caller. Addresses go through `AddressRow`, which puts a
 * resolved name above a copyable address, and the fee goes through `Fee`, which adds its worth at
 * the coin's price. Changing the speed is left to the caller's callback, since nothing is kept in
 * state here.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { safeNumber } from 'app/amounts/safeNumber';
import { selectSignedNetworkName } from 'app/chains/state/selectChains';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import { PencilSimpleLine } from 'app/design-system/icons/PencilSimpleLine';
import appLabels from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { isAddress, toChecksumAddress } from 'kits/chains';
import { memo, type ReactNode } from 'react';
import { type CustomParams, GasSpeed, SpeedIcons } from '../fees/feeData';
import type { FeeCoin } from '../fees/useFees';
import type { TxRequest } from '../requests/TxRequest';
import { CopyableAddress } from './CopyableAddress';

const label = appLabels.transactionDetails;

/**
 * The component is wrapped in `memo`, which compares these props shallowly. A caller that builds a
 * new `transactionRequest`, `coin` or `onEditSpeed` for each render gets a new render each time.
 */
interface TransactionDetailsProps {
  /**
   * `to` gets a row of its own only if a contract is called. For a native transfer that row is
   * left out, so the receiver appears only if the caller also passes `recipient`.
   */
  transactionRequest: Pick<TxRequest, 'chainId' | 'from' | 'to'>;
  coin: FeeCoin;
  onEditSpeed: () => void;
  /** The recipient, if it isn't the called contract. */
  recipient?: string;
  /**
   * Appears below the speed row, cut after three lines, and has the alert role for screen readers.
   */
  errorMessage?: string;
  /**
   * Only `speed` is read here. Other custom values don't change what the rows show.
   */
  customParams?: CustomParams;
  /** In whole coins. `undefined` if unknown. */
  totalFeeInNative?: string;
  isLoadingFee?: boolean;
  useCustomToast?: boolean;
  /** Whether it only transfers native coins and calls no contract. */
  isNativeTransfer?: boolean;
}

/** Shows the sender, recipient, network and fee of a transaction. */
export const TransactionDetails = memo(function TransactionDetails({
  transactionRequest: { chainId, from, to },
  coin,
  onEditSpeed,
  recipient,
  errorMessage,
  customParams,
  totalFeeInNative,
  isLoadingFee = false,
  useCustomToast,
  isNativeTransfer = false,
}: TransactionDetailsProps) {
  // Without custom parameters the speed counts as normal, so the icon and the label below have an
  // entry to look up.
  const speed = customParams?.speed ?? GasSpeed.NORMAL;
  // `Number` reads decimal and hexadecimal text alike: `'137'` and `'0x89'` both select chain 137.
  const network = useAppSelector(state => selectSignedNetworkName(state, Number(chainId)));
  // Spread into the address rows so that they agree on where the toast appears. If it is
  // `undefined`, the default in `CopyableAddress` applies, which is `false`.
  const toast = { useCustomToast };
  return (
    <View gap="12">
      <Card>
        {from && <AddressRow label={label.from} address={from} {...toast} />}
        {recipient && <AddressRow label={label.to} address={recipient} isStrong {...toast} />}
        {to && !isNativeTransfer && (
          <AddressRow label={label.interactWith} address={to} isNameless {...toast} />
        )}
      </Card>
      <Card>
        <Row label={label.network}>
          <Text variant="body-s-strong">{network}</Text>
        </Row>
        <Row label={label.feeEstimate}>
          {isLoadingFee ? (
            <Shimmer initialLayout={FEE_PLACE} />
          ) : (
            <Fee fee={totalFeeInNative} coin={coin} />
          )}
        </Row>
        <Row label={label.speed}>
          <StyledTouchableOpacity
            flexDirection="row"
            alignItems="center"
            gap="8"
            accessibilityLabel={`${label.speed}: ${appLabels.editTransaction.legacyOptions[speed]}`}
            onPress={onEditSpeed}
          >
            <Text variant="body-s-strong">
              {`${SpeedIcons[speed]} ${appLabels.editTransaction.legacyOptions[speed]}`}
            </Text>
            <PencilSimpleLine size={16} color="icon-mono-subdued" />
          </StyledTouchableOpacity>
        </Row>
        {errorMessage && (
          <Text
            variant="body-s"
            color="text-critical"
            textAlign="center"
            numberOfLines={3}
            p="12"
            role="alert"
          >
            {errorMessage}
          </Text>
        )}
      </Card>
    </View>
  );
});

/**
 * The space that the shimmer takes while the fee loads. It may be declared below the component
 * because it is read only on render, when the module has been evaluated.
 */
const FEE_PLACE = { width: 100, height: 30 };

/** The rows are one point apart, so the background shows as a line between them. */
const Card = ({ children }: { children: ReactNode }) => (
  <View borderRadius="12" overflow="hidden" style={{ gap: 1 }}>
    {children}
  </View>
);

/**
 * Wraps instead of cutting: content that doesn't fit beside the name moves below it, and the row
 * grows beyond its minimum height.
 */
const Row = ({ label: name, children }: { label: string; children: ReactNode }) => (
  <View
    minHeight={64}
    px="12"
    py="8"
    columnGap="12"
    flexDirection="row"
    flexWrap="wrap"
    alignItems="center"
    alignContent="center"
    justifyContent="space-between"
    backgroundColor="surface-subdued"
  >
    <Text variant="body-s" color="text-subdued">
      {name}
    </Text>
    {children}
  </View>
);

/**
 * Affects only how the addresses in these rows are displayed. A tap still copies the whole
 * address.
 */
const LONG = { numberStart: 10, numberEnd: 8 };

interface AddressRowProps {
  label: string;
  address: string;
  /**
   * Emphasises the resolved name. The address below it keeps its normal weight.
   */
  isStrong?: boolean;
  /**
   * Leaves out the name line, as for a called contract, so that only the address is shown.
   */
  isNameless?: boolean;
  useCustomToast?: boolean;
}

function AddressRow({
  label: name,
  address,
  isStrong,
  isNameless,
  useCustomToast,
}: AddressRowProps) {
  // Only text that `isAddress` accepts is converted to checksum case; anything else is shown and
  // copied as it came. The automatic left margin keeps the block at the right edge even after it
  // has wrapped below the name.
  return (
    <Row label={name}>
      <View maxWidth="80%" alignItems="flex-end" style={{ marginLeft: 'auto' }}>
        {!isNameless && (
          <NameResolverText
            address={address}
            includeWalletName
            refetchOnMountOrArgChange
            variant={isStrong ? 'body-s-strong' : 'body-s'}
            numberOfLines={1}
          />
        )}
        <CopyableAddress
          address={isAddress(address) ? toChecksumAddress(address) : address}
          formatOption={LONG}
          textProps={{ variant: 'body-s' }}
          useCustomToast={useCustomToast}
        />
      </View>
    </Row>
  );
}

/**
 * `fee` is in whole coins, so its worth is a plain product: a fee of `'0.002'` at a price of 3000
 * gives 6. An unknown fee gets neither a symbol nor a worth, while `'0'` is non-empty text and
 * gets its symbol. Without a price, only the second line stays without a value.
 */
function Fee({ fee, coin }: { fee: string | undefined; coin: FeeCoin }) {
  const { symbol, price } = coin;
  return (
    <View alignItems="flex-end">
      <PrettyAmount
        variant="body-s-strong"
        suffix={fee && symbol}
        interpolateFractionDigits
        interpolateFractionDigitsBuffer={8}
      >
        {fee}
      </PrettyAmount>
      <PrettyPrice
        variant="body-xs"
        color="text-subdued"
        prefix="≈"
        prefixGap
        acceptContinuousZerosAfterDot={4}
      >
        {fee && price && safeNumber(price).times(fee)}
      </PrettyPrice>
    </View>
  );
}
