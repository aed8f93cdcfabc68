import { useAsteriskBalance, useCurrency } from 'app/core/settings/settingsAccess';
import { MASK, PrettyNumber, type PrettyNumberProps } from './PrettyNumber';
import { safeNumber } from './safeNumber';

type PrettyPriceProps = PrettyNumberProps & {
  /** Shows asterisks instead of the value if the user has hidden all balances. */
  asterisk?: boolean;
  withCurrency?: boolean;
};

/** A price, or what something is worth, in the user's currency. */
export function PrettyPrice({
  asterisk = false,
  withCurrency = true,
  abbreviate = MaximumAmount,
  maximumFractionDigits,
  acceptContinuousZerosAfterDot,
  ...props
}: PrettyPriceProps) {
  const [isHidden] = useAsteriskBalance();
  const [{ code }] = useCurrency();
  if (asterisk && isHidden) return <PrettyNumber {...props} {...MASK} />;

  const value = safeNumber(props.children);
  return (
    <PrettyNumber
      abbreviate={abbreviate}
      maximumFractionDigits={maximumFractionDigits ?? (value.gte(1) ? 2 : 4)}
      currency={withCurrency ? code : undefined}
      {...props}
      acceptContinuousZerosAfterDot={
        value.lte(MinimumAmount) ? acceptContinuousZerosAfterDot : undefined
      }
    />
  );
}
