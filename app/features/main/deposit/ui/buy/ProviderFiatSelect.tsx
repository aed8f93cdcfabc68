/*
 * Shows two tappable rows, one for the seller with its fee and one for the currency, and owns the
 * sheets that they open. The rows present the sheets through refs, and a choice goes straight to
 * the parent's callbacks. The new values then come back down as props, so this component holds no
 * copy of the selection. While loading, both rows are disabled and the seller is replaced by a
 * shimmer.
 */
import { Text, useBottomSheetModal, View } from 'app/design-system';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { CurrencyCircleDollar } from 'app/design-system/icons/CurrencyCircleDollar';
import appLabels from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ProviderQuote, SupportedFiat } from 'kits/onramp';
import type { ReactNode } from 'react';
import { FiatSheet } from './FiatSheet';
import { ProviderLogo } from './ProviderLogo';
import { ProviderSheet } from './ProviderSheet';

const label = appLabels.buyToken;

interface ProviderFiatSelectProps {
  sellers: ProviderQuote[];
  /**
   * Missing when no seller offers a quote; the row then says so, and no seller is marked as
   * selected in ProviderSheet.
   */
  selected?: ProviderQuote;
  /**
   * Takes only the seller's id, whereas `onSelectFiat` takes the whole object. useMoneyAmount
   * compares currencies by identity, so the object must be passed on unchanged, not copied.
   */
  onSelectProvider: (id: string) => void;
  isLoading: boolean;
  fiat: SupportedFiat;
  onSelectFiat: (fiat: SupportedFiat) => void;
  tokenSymbol: string;
}

/** Shows the selected seller and currency, and lets the user change both. */
export function ProviderFiatSelect({
  sellers,
  selected,
  onSelectProvider,
  isLoading,
  fiat,
  onSelectFiat,
  tokenSymbol,
}: ProviderFiatSelectProps) {
  const providerSheet = useBottomSheetModal();
  const fiatSheet = useBottomSheetModal();
  const { code, precision } = fiat.fiat;
  // With one seller or none the sheet would offer nothing to change, so the row loses its caret
  // and can't be pressed. The caret doesn't depend on loading, which keeps the row from shifting
  // while quotes are renewed.
  const hasChoice = sellers.length > 1;
  return (
    <View my="12" borderRadius="12" backgroundColor="surface-subdued">
      <Row
        disabled={!hasChoice || isLoading}
        hasCaret={hasChoice}
        onPress={() => providerSheet.current?.present()}
      >
        {isLoading ? (
          <Shimmer initialLayout={BONE} />
        ) : selected ? (
          <>
            <ProviderLogo id={selected.provider.id} size={20} />
            <Text variant="body-m" numberOfLines={1} flex={1}>
              {selected.provider.name}
            </Text>
            <Text color="text-subdued">
              {appLabels.formatString(
                label.fee,
                writeFee(selected.quote.fees.total, precision),
                code.toUpperCase(),
              )}
            </Text>
          </>
        ) : (
          <Text color="text-subdued" flex={1}>
            {label.noProvider}
          </Text>
        )}
      </Row>
      <View height={1} backgroundColor="border-subdued" />
      <Row disabled={isLoading} hasCaret onPress={() => fiatSheet.current?.present()}>
        <CurrencyCircleDollar size={20} color="icon-subdued" />
        <Text variant="body-m" flex={1}>
          {label.currency}
        </Text>
        <Text variant="body-m" numberOfLines={1}>
          {code.toUpperCase()}
        </Text>
      </Row>
      <ProviderSheet
        ref={providerSheet}
        sellers={sellers}
        selectedId={selected?.provider.id}
        onSelect={onSelectProvider}
      />
      <FiatSheet ref={fiatSheet} tokenSymbol={tokenSymbol} onSelect={onSelectFiat} />
    </View>
  );
}

/**
 * Size of the shimmer that stands in for the seller's name and fee.
 */
const BONE = { width: 100, height: 14 };

/**
 * Equal minimum and maximum digits fix the number of decimals: with 2 digits a fee of 3.5 becomes
 * "3.50" and 1234.5 becomes "1,234.50", while with 0 digits 12.3 becomes "12".
 */
const writeFee = (fee: number, digits: number): string =>
  fee.toLocaleString('en-US', { minimumFractionDigits: digits, maximumFractionDigits: digits });

interface RowProps {
  disabled: boolean;
  hasCaret: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * `disabled` and `onPress` reach the touchable through the spread. It comes last, so a prop added
 * to RowProps would override the layout values above it.
 */
const Row = ({ hasCaret, children, ...props }: RowProps) => (
  <StyledTouchableOpacity
    height={56}
    px="16"
    gap="12"
    flexDirection="row"
    alignItems="center"
    hitSlop={0}
    {...props}
  >
    {children}
    {hasCaret && <CaretRight size={16} color="icon-subdued" />}
  </StyledTouchableOpacity>
);
