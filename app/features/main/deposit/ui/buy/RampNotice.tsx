/*
 * Puts a notice between the button of BuyToken and the page of the seller Ramp. The parent
 * presents the sheet through the ref, and only the buy button calls `onAgree`; the cancel button
 * just closes the sheet. The link to the risk information opens in a browser and counts as neither
 * answer, so the user still has to choose.
 */
import { openNativeInAppBrowser } from 'app/core/links/openLinks';
import { BottomSheet, Button, Text, View } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { Ref } from 'react';
import { ProviderLogo } from './ProviderLogo';

const label = appLabels.rampNotice;
const RISKS_URL = 'https://ramp.network/risk-warning';

interface RampNoticeProps {
  ref: Ref<BottomSheetModalHandle>;
  /**
   * BuyToken passes openShop here, so this call fetches the page of the seller and opens it.
   */
  onAgree: () => void;
}

/** What Ramp must tell its customers before they pay. */
export function RampNotice({ ref, onAgree }: RampNoticeProps) {
  const sheet = useForwardBottomSheetModal(ref);
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView px="20">
        <BottomSheet.Title>{label.title}</BottomSheet.Title>
        <View alignItems="center" gap="16" mb="24">
          <ProviderLogo id="ramp" size={72} />
          <View p="16" gap="8" borderRadius="12" borderWidth={1} borderColor="border-default">
            <Text textAlign="center">{label.text}</Text>
            <StyledTouchableOpacity onPress={() => openNativeInAppBrowser(RISKS_URL)}>
              <Text color="text-highlight" textAlign="center" textTransform="uppercase">
                {label.learnMore}
              </Text>
            </StyledTouchableOpacity>
          </View>
        </View>
        <Button
          onPress={() => {
            // The sheet is told to close before the purchase goes on, so that it isn't left
            // standing under the loading overlay and the seller's page.
            sheet.current?.dismiss();
            onAgree();
          }}
        >
          {label.buy}
        </Button>
        <Button mt="12" variant="subtle" onPress={() => sheet.current?.dismiss()}>
          {commonLabel.cancel}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
