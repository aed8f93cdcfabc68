import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useAppSelector } from 'app/core/store/hooks';
import { toUnit } from 'app/core/strangers/strangerTexts';
import { View } from 'app/design-system';
import { Told } from 'app/design-system/base/Told';
import appLabels from 'app/design-system/labels/appLabels';
import { useState } from 'react';
import { isCoveredBy, selectNetworkFee } from '../state/networkFee';
import { useIsBalanceInsufficient } from './useQuotes';

/**
 * The network's fee once more, where it is much higher than it was for the same tokens. The form's own row may lie
 * below the fold or the keyboard, and the next press agrees to it.
 */
export function RisenFee() {
  const tokens = useAppSelector(({ dex }) => `${dex.tokenIn} ${dex.tokenOut}`);
  return <FeeIfRisen key={tokens} />;
}

function FeeIfRisen() {
  const isInsufficient = useIsBalanceInsufficient();
  const fee = useAppSelector(selectNetworkFee);
  const amount = fee?.cost?.amount;
  const [lowest, setLowest] = useState(fee);
  const least = lowest?.cost?.amount;
  if (amount && (!least || amount.quotient < least.quotient)) setLowest(fee);
  if (isInsufficient || !amount || !lowest || isCoveredBy(lowest, amount.quotient)) return null;
  const label = `${appLabels.dexDetails.networkFee}:`;
  return (
    // As wide as the form: of an amount below it nobody should read half.
    <View role="status" alignItems="center" py="8" backgroundColor="background-default">
      <Told content={`${label} ${amount.toSignificant(3)} ${toUnit(amount.currency.symbol)}`} />
      <PrettyAmount
        variant="body-s"
        color="text-warning"
        prefix={label}
        prefixGap
        suffix={amount.currency.symbol}
      >
        {amount.toExact()}
      </PrettyAmount>
    </View>
  );
}
