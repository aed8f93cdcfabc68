/*
 * Explains a group of addresses in a bottom sheet with a title, a text and two ways to close it.
 * The caller opens it through `ref`; the cross and the button close it from inside.
 */
import { BottomSheet, Button, Text, useForwardBottomSheetModal, View } from 'app/design-system';
import { X } from 'app/design-system/icons/X';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { Ref } from 'react';

interface GroupInfoSheetProps {
  /**
   * Has to reach the hook below, or the caller gets no handle with which to present the sheet.
   */
  ref: Ref<BottomSheetModalHandle>;
  title: string;
  description: string;
}

/** Says what a group of addresses has in common. */
export function GroupInfoSheet({ ref, title, description }: GroupInfoSheetProps) {
  // The hook takes the caller's ref and returns the one that is attached to the modal and used for
  // closing.
  const sheet = useForwardBottomSheetModal(ref);
  // The optional call makes closing harmless when no sheet is mounted.
  const close = () => sheet.current?.dismiss();
  return (
    <BottomSheet.Modal ref={sheet} handleComponent={null}>
      <BottomSheet.StyledView px="XL" pt="XL">
        <View flexDirection="row" alignItems="center" justifyContent="space-between">
          <BottomSheet.Title variant="h5" mt="0" mb="0">
            {title}
          </BottomSheet.Title>
          <StyledTouchableOpacity accessibilityLabel={commonLabel.close} onPress={close}>
            <X size={20} color="icon-subdued" />
          </StyledTouchableOpacity>
        </View>
        <Text variant="body-m" color="text-subdued" mt="M" mb="2xl">
          {description}
        </Text>
        <Button variant="subtle" onPress={close}>
          {commonLabel.close}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
