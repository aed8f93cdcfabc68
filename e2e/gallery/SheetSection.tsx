/*
 * Opens bottom sheets, a dialog and a swipe confirmation through refs, and counts what they
 * report. All of them are mounted from the start and stay closed until a button calls present() on
 * the matching ref. Two counters return the results as text: dismissals at the top of the page,
 * and completed swipes in the title of the swipe sheet. The plain sheet's Save button presents the
 * dialog without dismissing the sheet first, so one can lie over the other.
 */
import {
  BottomSheet,
  Button,
  Dialog,
  Text,
  TextInput,
  useBottomSheetModal,
  View,
} from 'app/design-system';
import { SwipeToConfirmModal } from 'app/design-system/swipe/SwipeToConfirmModal';
import { useState } from 'react';
import { Example } from './Example';

/**
 * The tall sheet passes index 1, which points at the second entry, '80%'. Removing an entry means
 * changing that index too. Being a constant outside the component, the array is the same object in
 * every render.
 */
const DETENTS = ['50%', '80%'];
/**
 * "Row 1" to "Row 40". The texts double as list keys, so they have to differ from each other.
 */
const rows = Array.from({ length: 40 }, (_, index) => `Row ${index + 1}`);

export function SheetSection() {
  // Used by several examples at once: opened by "Open sheet", dismissed from inside by Cancel, and
  // dismissed by "Dismiss sheet" even if it has not been open yet. A change to this sheet
  // therefore affects each of those cases.
  const plain = useBottomSheetModal();
  const tall = useBottomSheetModal();
  const dialog = useBottomSheetModal();
  const swipe = useBottomSheetModal();
  // Raised by onConfirmed and not by the swipe sheet's closing, which has no callback here.
  const [swipes, setSwipes] = useState(0);
  const [dismissals, setDismissals] = useState(0);
  // Shared by the plain sheet, the tall sheet and the dialog, so the number is a sum: closing the
  // dialog and then the plain sheet under it adds 2 if each reports once.
  const countDismissal = () => setDismissals(last => last + 1);
  return (
    <>
      <Text mb="L">Dismissed: {dismissals}</Text>
      <Example title="As high as its content">
        <Button onPress={() => plain.current?.present()}>Open sheet</Button>
      </Example>
      <Example title="Two heights, a backdrop that collapses, a list">
        <Button onPress={() => tall.current?.present()}>Open list</Button>
      </Example>
      <Example title="A card over the screen">
        <Button onPress={() => dialog.current?.present()}>Open dialog</Button>
      </Example>
      <Example title="Agreed to by a swipe">
        <Button onPress={() => swipe.current?.present()}>Open swipe</Button>
      </Example>
      <Example title="Dismissed before it was ever open">
        <Button variant="subtle" onPress={() => plain.current?.dismiss()}>
          Dismiss sheet
        </Button>
      </Example>

      <Example title="Dismissed at once, and presented again while it closes">
        <Button
          variant="subtle"
          onPress={async () => {
            // This call and the dismissal after it run in the same stretch of code with no await
            // between them, so the dismissal is asked for before the sheet has had time to open.
            plain.current?.present();
            plain.current?.dismiss();
            await WaitForNextFrame(50);
            plain.current?.present();
          }}
        >
          Change my mind
        </Button>
      </Example>

      <SwipeToConfirmModal
        ref={swipe}
        title={`Swiped: ${swipes}`}
        confirmBtn="Swipe to Delete"
        onConfirmed={() => setSwipes(last => last + 1)}
      />

      <BottomSheet.Modal ref={plain} onDismiss={countDismissal}>
        <BottomSheet.StyledView px="XL">
          <BottomSheet.Title>Rename wallet</BottomSheet.Title>
          <TextInput aria-label="Name" placeholder="Wallet name" autoFocus />
          <View flexDirection="row" gap="S" mt="L">
            <Button flex={1} variant="secondary" onPress={() => plain.current?.dismiss()}>
              Cancel
            </Button>
            <Button flex={1} onPress={() => dialog.current?.present()}>
              Save
            </Button>
          </View>
        </BottomSheet.StyledView>
      </BottomSheet.Modal>

      <BottomSheet.Modal
        ref={tall}
        snapPoints={DETENTS}
        index={1}
        enableDynamicSizing={false}
        backdropPressBehavior="collapse"
        accessibilityLabel="Rows"
        onDismiss={countDismissal}
      >
        <BottomSheet.FlatList
          data={rows}
          keyExtractor={(row: string) => row}
          renderItem={({ item }: { item: string }) => <Text p="L">{item}</Text>}
        />
      </BottomSheet.Modal>

      <Dialog ref={dialog} onDismiss={countDismissal}>
        <BottomSheet.StyledView autoInset={false} p="XL">
          <BottomSheet.Title>Remove this wallet?</BottomSheet.Title>
          <Text textAlign="center" color="text-subdued" mb="XL">
            You can add it again with its recovery phrase.
          </Text>
          <Button variant="critical" onPress={() => dialog.current?.dismiss()}>
            Remove
          </Button>
        </BottomSheet.StyledView>
      </Dialog>
    </>
  );
}
