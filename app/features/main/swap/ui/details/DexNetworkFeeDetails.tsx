/*
 * Shows the network fee of the current quote, in coins and, where a dollar value and an exchange
 * rate exist, also in the user's currency. The outer component reads the store and passes plain
 * numbers and strings to a memoized row, so a store update that leaves them equal doesn't render
 * the row again. The row then chooses its layout by the width of the window and offers a sheet
 * with both values.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { BottomSheet, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { memo } from 'react';
import { selectNetworkFee } from '../../state/networkFee';
import { useIsBalanceInsufficient, useQuoted } from '../useQuotes';
import { DetailsRow } from './DetailsRow';
import { FromDollars } from './FromDollars';
import { getProviderName } from './QuoteProvider';
import { SheetLine, SheetLines } from './SheetLines';

const label = appLabels.dexDetails;
/** On a narrower phone, the row has too little space for the fee in both dollars and coins. The sheet shows both. */
const ROOM_FOR_BOTH = 360;

export function DexNetworkFeeDetails() {
  const isInsufficient = useIsBalanceInsufficient();
  // With an insufficient balance, the cost is dropped altogether. The row keeps its label but gets
  // no amount.
  const cost = useAppSelector(state =>
    isInsufficient ? undefined : selectNetworkFee(state)?.cost,
  );
  // FromDollars has nothing to show without a rate. Dropping the dollars here makes the row fall
  // back to coins alone, instead of leaving a gap where the price belongs.
  const hasRate = useAppSelector(selectExchangeRate) !== undefined;
  return (
    <NetworkFeeRow
      dollars={hasRate ? cost?.estimatedCostUsd : undefined}
      amount={cost?.amount.toExact()}
      symbol={cost?.currency.symbol}
    />
  );
}

interface NetworkFeeRowProps {
  dollars?: number;
  amount?: string;
  symbol?: string;
}

const NetworkFeeRow = memo(function NetworkFeeRow({ dollars, amount, symbol }: NetworkFeeRowProps) {
  const sheet = useBottomSheetModal();
  const provider = useQuoted(quote => quote.provider) ?? '';
  const hasRoom = useWindowDimensions().width >= ROOM_FOR_BOTH;
  const paid = (
    <PrettyAmount variant="body-s" suffix={toSymbol(symbol)}>
      {amount}
    </PrettyAmount>
  );
  // Zero dollars count as missing, too: such a fee is shown in coins, without the sheet. This
  // return has to stay below the hooks, which must run in the same order on each render.
  if (!dollars) return <DetailsRow label={label.networkFee}>{paid}</DetailsRow>;
  // The parentheses make sense just beside a dollar value, so a narrow row uses the bare amount.
  const coins = <Text variant="body-s">({paid})</Text>;
  return (
    <>
      <DetailsRow label={label.networkFee} onExplain={() => sheet.current?.present()}>
        {/* Coins are always shown: they are what the user pays, and the dollar value may be wrong. */}
        {hasRoom && <FromDollars>{dollars}</FromDollars>}
        {hasRoom ? coins : paid}
      </DetailsRow>
      <BottomSheet.Modal ref={sheet}>
        <BottomSheet.StyledView px="20">
          <BottomSheet.Title>{label.networkFeeTitle}</BottomSheet.Title>
          <Text color="text-subdued" textAlign="center" mb="16">
            {appLabels.formatString(
              label.networkFeeExplanation,
              toSymbol(symbol) || 'UNKNOWN',
              <Text variant="body-s-strong">{getProviderName(provider)}</Text>,
            )}
          </Text>
          <SheetLines>
            <SheetLine name={label.networkFeeLine}>
              <FromDollars>{dollars}</FromDollars>
              {coins}
            </SheetLine>
          </SheetLines>
        </BottomSheet.StyledView>
      </BottomSheet.Modal>
    </>
  );
});
