/*
 * Lists the payment currencies in a bottom sheet and hands the chosen one to the caller. The sheet
 * is opened from outside through the forwarded ref and closes itself on a choice. Its rows come
 * from the shared purchase provider, sorted by code at render time, so the caller passes no list.
 * Nothing is remembered here: the selection lives with whoever supplied `onSelect`.
 */
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import { BottomSheet, Text, View } from 'app/design-system';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import {
  getBottomsheetBottomPadding,
  HIDDEN_BY_LOW_SHEET,
} from 'app/design-system/screen/screenSizes';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { SupportedFiat } from 'kits/onramp';
import type { Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { purchaseProvider } from '../../state/purchaseProviders';

/**
 * Fixed snap points go together with `enableDynamicSizing={false}` below; the sheet opens partly
 * and can be dragged to full height, instead of measuring its content.
 */
const HEIGHTS = ['60%', '100%'];
/**
 * Used both for the height of FiatItem and for getItemLayout, which tells the list where a row is
 * without measuring it. Row 10 is placed at 64 * 10 = 640. If the two differed, scrolling would
 * land on the wrong rows.
 */
const ITEM_HEIGHT = 64;

interface FiatSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  tokenSymbol: string;
  onSelect: (fiat: SupportedFiat) => void;
}

/** The currencies that can be paid with. */
export function FiatSheet({ ref, tokenSymbol, onSelect }: FiatSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  // Added to the footer of the list, together with the part that the low position of the sheet
  // hides, so that the last currency can be scrolled into view.
  const { bottom } = useSafeAreaInsets();
  const title = appLabels.formatString(
    appLabels.receiveScreen.buyTokenWith,
    toSymbol(tokenSymbol).toUpperCase(),
  );
  return (
    <BottomSheet.Modal ref={sheet} snapPoints={HEIGHTS} enableDynamicSizing={false}>
      {() => (
        <>
          <BottomSheet.Title>{title}</BottomSheet.Title>
          <BottomSheet.FlatList
            data={listFiats()}
            keyExtractor={({ fiat }: SupportedFiat) => fiat.code}
            getItemLayout={(_data: unknown, index: number) => ({
              index,
              length: ITEM_HEIGHT,
              offset: ITEM_HEIGHT * index,
            })}
            contentContainerStyle={{ paddingHorizontal: 20 }}
            ListFooterComponent={
              <View height={HIDDEN_BY_LOW_SHEET + bottom + getBottomsheetBottomPadding()} />
            }
            renderItem={({ item }: { item: SupportedFiat }) => (
              <FiatItem
                fiat={item.fiat}
                onPress={() => {
                  // Closing comes first, so the sheet is already on its way out when the parent
                  // renders with the new currency.
                  sheet.current?.dismiss();
                  onSelect(item);
                }}
              />
            )}
          />
        </>
      )}
    </BottomSheet.Modal>
  );
}

const FiatItem = ({ fiat, onPress }: Pick<SupportedFiat, 'fiat'> & { onPress: () => void }) => (
  <StyledTouchableOpacity
    height={ITEM_HEIGHT}
    flexDirection="row"
    alignItems="center"
    gap="12"
    hitSlop={0}
    onPress={onPress}
  >
    <AdaptiveImage source={{ uri: fiat.icon }} size={40} style={{ borderRadius: 20 }} />
    <Text variant="body-m-strong" numberOfLines={1}>
      {fiat.code.toUpperCase()}
    </Text>
  </StyledTouchableOpacity>
);

/**
 * Spreading the map's values makes a new array, so sorting leaves the provider's own map
 * untouched. Before the provider exists the list is empty. Codes are compared as plain strings,
 * which puts "aud" before "eur" and "eur" before "usd".
 */
const listFiats = (): SupportedFiat[] =>
  [...(purchaseProvider?.supportedFiat.values() ?? [])].sort((a, b) =>
    a.fiat.code < b.fiat.code ? -1 : 1,
  );
