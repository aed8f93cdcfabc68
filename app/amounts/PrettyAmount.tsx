import { useAsteriskBalance, useCurrency } from 'app/core/settings/settingsAccess';
import { toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { MASK, PrettyNumber, type PrettyNumberProps } from './PrettyNumber';
import { safeNumber } from './safeNumber';

type PrettyAmountProps = PrettyNumberProps & {
  /** Shows asterisks instead of the amount if the user has hidden all balances. */
  asterisk?: boolean;
  withCurrency?: boolean;
};

/** Shows an amount of tokens, such as "1,234.56 KEL". */
export function PrettyAmount({
  asterisk = false,
  withCurrency = false,
  abbreviate = MaximumAmount,
  minimum,
  maximumFractionDigits,
  suffix,
  ...props
}: PrettyAmountProps) {
  const [isHidden] = useAsteriskBalance();
  const [{ code }] = useCurrency();
  if (asterisk && isHidden) return <PrettyNumber {...props} {...MASK} />;

  // If more digits are requested, they are shown instead of "<0.0001".
  const isPrecise = props.interpolateFractionDigits || maximumFractionDigits !== undefined;
  return (
    <PrettyNumber
      abbreviate={abbreviate}
      minimum={minimum ?? (withCurrency || isPrecise ? undefined : MinimumAmount)}
      maximumFractionDigits={maximumFractionDigits ?? (safeNumber(props.children).lt(1) ? 4 : 2)}
      currency={withCurrency ? code : undefined}
      {...props}
      // The token's issuer chose this symbol, so it may be long or misleading.
      suffix={toUnit(suffix)}
    />
  );
}
