import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, Text, View } from 'app/design-system';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { ReactNode } from 'react';

/** The header of a screen that lies over the swap: its title, and the way back without a choice. */
export function ModalHeader({ title, children }: { title: string; children?: ReactNode }) {
  const navigation = useCompositedMainNavigation();
  return (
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
      <Button variant="plain-no-padding" size="xsmall" onPress={() => navigation.goBack()}>
        {commonLabel.cancel}
      </Button>
      {children}
    </View>
  );
}
