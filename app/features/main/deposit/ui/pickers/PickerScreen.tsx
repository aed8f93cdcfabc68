/*
 * Frames an asset list with a centred title bar and draws the caller's `children` below it. An
 * empty view fills the left slot of the header, and the button on the right goes back to the
 * previous screen. Android gets safe space at the top as well as the bottom, other platforms only
 * at the bottom.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { device } from 'app/platform/device';
import type { ReactNode } from 'react';

/** The layout of the screens that list assets to deposit. */
export function PickerScreen({ children }: { children: ReactNode }) {
  const navigation = useCompositedMainNavigation();
  return (
    <ScreenBox
      px="0"
      edges={device.isAndroid ? ['top', 'bottom'] : ['bottom']}
      backgroundColor="surface-subdued"
    >
      <View px="20" pb="12" zIndex={1}>
        <TopHeader
          prefixButton={<View />}
          suffixButton={
            <Button variant="plain-no-padding" onPress={() => navigation.goBack()}>
              {commonLabel.done}
            </Button>
          }
        >
          {appLabels.depositAssets.title}
        </TopHeader>
      </View>
      {children}
    </ScreenBox>
  );
}
