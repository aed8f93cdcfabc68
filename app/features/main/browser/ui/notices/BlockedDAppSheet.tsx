/*
 * Presents a sheet that names a blocked site's host and explains that the wallet can't be used
 * there. The parent opens it through `ref`, and the button closes it through the same handle.
 * Closing goes through the modal's dismissal, which calls `onGotcha`, so the button needn't call
 * it itself. With the backdrop and the panning gestures turned off, the button is the one control
 * in here that dismisses the sheet.
 */
import { BottomSheet, Button, Text, View } from 'app/design-system';
import { Swap } from 'app/design-system/icons/Swap';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { CornerBadge } from 'app/design-system/layout/CornerBadge';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import type { Ref } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BLOCKED_DAPPS } from '../../rules/knownSites';

const texts = appLabels.blockedDApp;
/**
 * The spacer under the button takes the larger of this and the device's bottom inset, then adds
 * `SPACE_BELOW`. An inset of 34 gives 34 + 17 = 51, and an inset of 0 gives 24 + 17 = 41.
 */
const LEAST_BOTTOM_SPACE = 24;
const SPACE_BELOW = 17;

interface BlockedDAppSheetProps {
  ref: Ref<BottomSheetModalHandle>;
  /** Called once the sheet has closed, however that happened. */
  onGotcha: () => void;
}

/** Says that the wallet doesn't support the site of the Kestrel Bridge. No gesture closes this sheet. */
export function BlockedDAppSheet({ ref, onGotcha }: BlockedDAppSheetProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { bottom } = useSafeAreaInsets();
  // Takes the first key of the table, whichever host made the parent present the sheet.
  const [host] = Object.keys(BLOCKED_DAPPS);
  return (
    <BottomSheet.Modal
      ref={sheet}
      handleComponent={null}
      backdropPressBehavior="none"
      enablePanDownToClose={false}
      enableContentPanningGesture={false}
      enableHandlePanningGesture={false}
      onDismiss={onGotcha}
    >
      <BottomSheet.StyledView px="20" pt="24" alignItems="center" autoInset={false}>
        <View aria-hidden mb="12">
          <View
            width={48}
            height={48}
            alignItems="center"
            justifyContent="center"
            borderRadius="12"
            backgroundColor="surface-subdued"
          >
            <Swap size={28} />
          </View>
          <CornerBadge size={28} right={-12} bottom={-8}>
            <Warning size={20} weight="fill" color="icon-warning" />
          </CornerBadge>
        </View>
        <Text variant="body-m-strong">{texts.name}</Text>
        <Text variant="body-s" color="text-subdued">
          {host}
        </Text>
        <BottomSheet.Title mt="24" mb="12">
          {texts.title}
        </BottomSheet.Title>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {texts.description}
        </Text>
        <Button mt="24" alignSelf="stretch" onPress={() => sheet.current?.dismiss()}>
          {texts.gotcha}
        </Button>
        <View height={Math.max(bottom, LEAST_BOTTOM_SPACE) + SPACE_BELOW} />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
