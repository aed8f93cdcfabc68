/*
 * Draws the header row of a modal screen: a title centred across the full width whatever stands
 * beside it, a cancel button that goes back, and on iOS a grab bar above.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text, View } from 'app/design-system';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import type { ReactNode } from 'react';

interface ModalHeaderProps {
  title: string;
  canCancel?: boolean;
  /**
   * Placed after the cancel button, so at the right end of the row. Without that button a single
   * child moves to the left, since the title is positioned absolutely and takes no space in the
   * row.
   */
  children?: ReactNode;
}

/** The header of a screen that opens above the swap screen: its title, and a button that closes it without a choice. */
export function ModalHeader({ title, canCancel = true, children }: ModalHeaderProps) {
  const navigation = useCompositedMainNavigation();
  return (
    <>
      {device.isIOS && <GrabBar />}
      <View
        height={56}
        px="20"
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
      >
        <View position="absolute" left={0} right={0} alignItems="center">
          <Text variant="h5" role="heading">
            {title}
          </Text>
        </View>
        {canCancel && (
          <Button variant="plain-no-padding" onPress={() => navigation.goBack()}>
            {commonLabel.cancel}
          </Button>
        )}
        {children}
      </View>
    </>
  );
}

/**
 * Only drawn: it handles no touches itself.
 */
const GrabBar = () => (
  <View
    width={36}
    height={4}
    mt="8"
    alignSelf="center"
    borderRadius="circle"
    backgroundColor="icon-default"
    opacity={0.1}
  />
);
