/*
 * Shows the fee of the current quote in a form that depends on its parts. An empty list of parts
 * shows nothing, a single part gives its name to the row, and several parts turn the label into a
 * button for a sheet that lists them. Without a list the row has a general label.
 */
import { BottomSheet, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { useQuoted } from '../useQuotes';
import { DetailsRow } from './DetailsRow';
import { FromDollars } from './FromDollars';
import { shortenKey } from './QuoteProvider';
import { SheetLine, SheetLines } from './SheetLines';

const label = appLabels.dexDetails;

/**
 * Maps the type of a part to its label. The row and the sheet both look it up here.
 */
const PARTS = new Map([
  ['protocol', label.protocolFee],
  ['development', label.developmentFee],
]);

/** The provider's fee. If it has several parts, a sheet lists them. */
export function DexFeeDetails() {
  const sheet = useBottomSheetModal();
  // If a new response has an equal fee, the cache keeps the old object. So an equal fee doesn't re-render this.
  const fee = useQuoted(quote => quote.fee);
  const provider = useQuoted(quote => quote.provider) ?? '';
  // True only for a list that is there and empty. Without a quote or a list the length is
  // undefined, and the row still appears.
  if (fee?.allocation?.length === 0) return null;
  const parts = fee?.allocation ?? [];
  const total = <FromDollars>{fee?.totalFeeUsd}</FromDollars>;
  // With no parts, part is undefined and the general label is used. With one, a sheet would only
  // repeat the total.
  if (parts.length < 2) {
    const [part] = parts;
    return <DetailsRow label={part ? (PARTS.get(part.type) ?? '') : label.fee}>{total}</DetailsRow>;
  }
  const title = appLabels.formatString(label.providerFee, capitalize(shortenKey(provider)));
  return (
    <>
      <DetailsRow label={title} onExplain={() => sheet.current?.present()}>
        {total}
      </DetailsRow>
      <BottomSheet.Modal ref={sheet}>
        <BottomSheet.StyledView px="20">
          <BottomSheet.Title>{title}</BottomSheet.Title>
          <Text color="text-subdued" textAlign="center" mb="16">
            {appLabels.formatString(
              label.feesAreOptimized,
              <Text variant="body-s-strong">{label.bestRoutes}</Text>,
            )}
          </Text>
          <SheetLines>
            {parts.map(({ type, amountUsd }) => (
              <SheetLine key={type} name={PARTS.get(type) ?? ''}>
                <FromDollars>{amountUsd}</FromDollars>
              </SheetLine>
            ))}
          </SheetLines>
        </BottomSheet.StyledView>
      </BottomSheet.Modal>
    </>
  );
}

/**
 * Changes only the first letter and keeps the rest: 'someKey' becomes 'SomeKey'.
 */
const capitalize = (key: string) => key.charAt(0).toUpperCase() + key.slice(1);
