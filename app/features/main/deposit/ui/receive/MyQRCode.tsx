import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, ScrollView } from 'app/design-system';
import { X } from 'app/design-system/icons/X';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { MyQRCodeView } from './MyQRCodeView';

/** The user's code alone, to be held under somebody's camera. */
export function MyQRCode() {
  const navigation = useCompositedMainNavigation();
  return (
    <ScreenBox px="0">
      <Button
        $iconOnly={{ size: 44 }}
        variant="subtle"
        alignSelf="flex-end"
        mr="20"
        mt="12"
        containerProps={{ accessibilityLabel: commonLabel.close }}
        onPress={() => navigation.goBack()}
      >
        <X size={20} />
      </Button>
      <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
        <MyQRCodeView pt="12" pb="32" />
      </ScrollView>
    </ScreenBox>
  );
}
