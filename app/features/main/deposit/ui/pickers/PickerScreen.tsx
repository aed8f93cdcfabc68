import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import type { ReactNode } from 'react';

/** The frame of the lists in which something to deposit is chosen. */
export function PickerScreen({ children }: { children: ReactNode }) {
  const navigation = useCompositedMainNavigation();
  return (
    <ScreenBox px="0" edges={device.isAndroid ? ['top', 'bottom'] : ['bottom']}>
      <View height={56} px="16" flexDirection="row" alignItems="center" justifyContent="flex-end">
        <View position="absolute" left={0} right={0} alignItems="center">
          <Text variant="body-m-strong" role="heading">
            {appLabels.depositAssets.title}
          </Text>
        </View>
        <Button variant="plain-no-padding" onPress={() => navigation.goBack()}>
          {commonLabel.done}
        </Button>
      </View>
      {children}
    </ScreenBox>
  );
}
