import { BottomSheet, Button, StyledPressable, Text, View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import { Checkbox } from 'app/design-system/choice/Checkbox';
import appLabels from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { requestInteractions } from 'app/design-system/time/waiting';
import { type Ref, useEffect, useRef, useState } from 'react';

const label = appLabels.connectUnsafeConfirmation;
const PAUSE_MS = 1000;

interface ConnectUnsafeConfirmationProps {
  ref: Ref<BottomSheetModalHandle>;
  /** `undefined` while the request can't be approved. */
  onConnect?: () => void;
}

/** Lets the user connect to a dangerous site, once they have ticked a box that says they know the risk. */
export function ConnectUnsafeConfirmation({ ref, onConnect }: ConnectUnsafeConfirmationProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const [isTicked, setTicked] = useState(false);
  const toggle = () => setTicked(!isTicked);
  const isThere = useRef(true);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);
  const connect = () => {
    sheet.current?.dismiss();
    requestInteractions(() => isThere.current && onConnect?.(), PAUSE_MS);
  };
  return (
    <BottomSheet.Modal ref={sheet} onDismiss={() => setTicked(false)}>
      <BottomSheet.StyledView px="20" gap="16">
        <BottomSheet.Title>{label.title}</BottomSheet.Title>
        <StyledPressable
          role="checkbox"
          aria-checked={isTicked}
          flexDirection="row"
          alignItems="center"
          gap="12"
          onPress={toggle}
          {...pressBySpace(toggle)}
        >
          {/* The whole row acts as the checkbox. This one only shows the state. */}
          <View aria-hidden style={{ pointerEvents: 'none' }}>
            <Checkbox active={isTicked} tabIndex={-1} />
          </View>
          <Text variant="body-s" flex={1}>
            {label.description}
          </Text>
        </StyledPressable>
        <Button variant="subtle" disabled={!isTicked || !onConnect} onPress={connect}>
          {label.connectButton}
        </Button>
        <Button onPress={() => sheet.current?.dismiss()}>{label.cancelButton}</Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
