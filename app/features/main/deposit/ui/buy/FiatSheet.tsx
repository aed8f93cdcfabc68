import { BottomSheet, Text } from 'app/design-system';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { SupportedFiat } from 'kits/onramp';
import type { Ref } from 'react';
import { purchaseProvider } from '../../state/purchaseProviders';

interface FiatSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  tokenSymbol: string;
  onSelect: (fiat: SupportedFiat) => void;
}

/** The currencies that can be paid with. */
export function FiatSheet({ ref, tokenSymbol, onSelect }: FiatSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const title = appLabels.formatString(
    appLabels.receiveScreen.buyTokenWith,
    tokenSymbol.toUpperCase(),
  );
  return (
    <BottomSheet.Modal ref={sheet}>
      {() => (
        <BottomSheet.ScrollView
          contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 32 }}
        >
          <BottomSheet.Title>{title}</BottomSheet.Title>
          {listFiats().map(entry => (
            <StyledTouchableOpacity
              key={entry.fiat.code}
              height={64}
              flexDirection="row"
              alignItems="center"
              gap="12"
              hitSlop={0}
              onPress={() => {
                sheet.current?.dismiss();
                onSelect(entry);
              }}
            >
              <AdaptiveImage
                source={{ uri: entry.fiat.icon }}
                size={40}
                style={{ borderRadius: 20 }}
              />
              <Text variant="body-m-strong" numberOfLines={1}>
                {entry.fiat.code.toUpperCase()}
              </Text>
            </StyledTouchableOpacity>
          ))}
        </BottomSheet.ScrollView>
      )}
    </BottomSheet.Modal>
  );
}

const listFiats = (): SupportedFiat[] =>
  Object.values(purchaseProvider?.supportedFiat ?? {}).sort((a, b) =>
    a.fiat.code < b.fiat.code ? -1 : 1,
  );
