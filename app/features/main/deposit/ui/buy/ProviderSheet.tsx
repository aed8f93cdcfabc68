/*
 * Lets the user pick a seller from the offers passed in, with the amount of tokens that each one
 * gives. The best offer is worked out anew from the quotes on each render, so it follows new
 * prices. The parent opens the sheet through the ref, receives the chosen id through `onSelect`
 * and returns the selection as `selectedId`.
 */
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { BottomSheet, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ProviderQuote } from 'kits/onramp';
import type { Ref } from 'react';
import { ProviderLogo } from './ProviderLogo';

const label = appLabels.buyToken;

interface ProviderSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  sellers: ProviderQuote[];
  selectedId?: string;
  onSelect: (id: string) => void;
}

/** All offers, with the best one marked. */
export function ProviderSheet({ ref, sellers, selectedId, onSelect }: ProviderSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  // With no sellers this is -Infinity, which does no harm: the search below then finds nothing and
  // no row is marked.
  const most = Math.max(...sellers.map(({ quote }) => quote.cryptoReceive));
  // Takes the first seller with the highest amount, so a tie still marks one row. For 10, 12 and
  // 12 tokens the second seller is the best. The unrounded amounts are compared, so two rows can
  // look equal although only one is marked.
  const best = sellers.find(({ quote }) => quote.cryptoReceive === most);
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView px="20">
        <BottomSheet.Title>{label.selectProvider}</BottomSheet.Title>
        {sellers.map(({ provider: { id, name }, quote }) => (
          <StyledTouchableOpacity
            key={id}
            flexDirection="row"
            alignItems="center"
            py="12"
            gap="12"
            hitSlop={0}
            aria-selected={id === selectedId}
            onPress={() => {
              // Selecting an offer only reports its id; the purchase itself starts later, from the
              // button of BuyToken.
              onSelect(id);
              sheet.current?.dismiss();
            }}
          >
            <ProviderLogo id={id} size={32} />
            <View flex={1}>
              <Text variant="body-m-strong">{name}</Text>
              <Text color="text-subdued">
                {`${quote.cryptoReceive.toLocaleString('en-US')} ${toSymbol(quote.cryptoSymbol)}`}
              </Text>
            </View>
            {id === best?.provider.id && (
              <Text variant="label-s" color="text-success" textTransform="uppercase">
                {label.bestRate}
              </Text>
            )}
          </StyledTouchableOpacity>
        ))}
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
