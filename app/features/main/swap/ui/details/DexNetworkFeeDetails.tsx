import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { BottomSheet, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import type { DexNetworkCost } from 'kits/swap';
import { memo, useEffect, useState } from 'react';
import { Dex } from '../../state/Dex';
import { useCurrentQuote, useIsBalanceInsufficient, useQuoted } from '../useQuotes';
import { DetailsRow } from './DetailsRow';
import { FromDollars } from './FromDollars';
import { getProviderName } from './QuoteProvider';
import { SheetLine, SheetLines } from './SheetLines';

const label = appLabels.dexDetails;
const ESTIMATE_AFTER_MS = 500;

/** What the chain will take for the swap, about. */
export function DexNetworkFeeDetails() {
  const cost = useNetworkCost();
  return (
    <NetworkFeeRow
      dollars={cost?.estimatedCostUsd}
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
  if (!dollars) {
    return (
      <DetailsRow label={label.networkFee}>
        <FromDollars>{dollars}</FromDollars>
      </DetailsRow>
    );
  }
  return (
    <>
      <DetailsRow label={label.networkFee} onExplain={() => sheet.current?.present()}>
        <FromDollars>{dollars}</FromDollars>
      </DetailsRow>
      <BottomSheet.Modal ref={sheet}>
        <BottomSheet.StyledView px="20">
          <BottomSheet.Title>{label.networkFeeTitle}</BottomSheet.Title>
          <Text color="text-subdued" textAlign="center" mb="16">
            {appLabels.formatString(
              label.networkFeeExplanation,
              symbol ?? 'UNKNOWN',
              <Text variant="body-s-strong">{getProviderName(provider)}</Text>,
            )}
          </Text>
          <SheetLines>
            <SheetLine name={label.networkFeeLine}>
              <FromDollars>{dollars}</FromDollars>
              <PrettyAmount variant="body-s" prefix="(" suffix={`${symbol ?? ''})`}>
                {amount}
              </PrettyAmount>
            </SheetLine>
          </SheetLines>
        </BottomSheet.StyledView>
      </BottomSheet.Modal>
    </>
  );
});

/** While a fresh quote of the same provider is being looked at, what the last one costs stays. */
function useNetworkCost(): DexNetworkCost | undefined {
  const quote = useCurrentQuote();
  const isInsufficient = useIsBalanceInsufficient();
  const [estimate, setEstimate] = useState<{ pairId: string; cost: DexNetworkCost }>();
  useEffect(() => {
    if (!quote || isInsufficient) return;
    let isOvertaken = false;
    const run = async () => {
      await WaitForNextFrame(ESTIMATE_AFTER_MS);
      if (isOvertaken) return;
      const cost = await Dex.estimateNetworkCost(quote);
      if (!isOvertaken) setEstimate({ pairId: quote.pairId, cost });
    };
    run().catch(error => {
      Log.error('estimate network cost failed: ', error);
      if (!isOvertaken) setEstimate(undefined);
    });
    return () => {
      isOvertaken = true;
    };
  }, [quote, isInsufficient]);
  return !isInsufficient && estimate?.pairId === quote?.pairId ? estimate?.cost : undefined;
}
