import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useAppSelector } from 'app/core/store/hooks';

/** Shows an amount of US dollars in the user's currency. */
export function FromDollars({ children }: { children?: number }) {
  const rate = useAppSelector(selectExchangeRate);
  return (
    <PrettyPrice variant="body-s" minimum={MinimumAmount}>
      {children === undefined || rate === undefined ? undefined : children * rate}
    </PrettyPrice>
  );
}
