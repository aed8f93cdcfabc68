/*
 * Tells the user that the backup is done and offers a single way on, to the portfolio. The quiz
 * puts this screen directly above the stack's bottom route, so there is no phrase screen to go
 * back to.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { SealCheck } from 'app/design-system/icons/SealCheck';
import appLabels from 'app/design-system/labels/appLabels';
import { SCREEN_WIDTH } from 'app/design-system/screen/screenSizes';

const label = appLabels.manualBackup;

/**
 * The seal scales with the screen: at a width of 375 it is about 220 wide.
 */
export function ManualBackupCompleted() {
  const navigation = useCompositedMainNavigation();
  return (
    <ScreenBox>
      <View flex={1} alignItems="center" justifyContent="center" gap="16">
        <Text role="heading" variant="h4" textAlign="center">
          {label.completedTitle}
        </Text>
        <Text textAlign="center">{label.completedSubTitle}</Text>
        <SealCheck size={0.5867 * SCREEN_WIDTH} weight="fill" color="icon-success" />
        <Text color="text-subdued" textAlign="center">
          {label.completedDescription}
        </Text>
      </View>
      <Button mb="16" onPress={() => navigation.popTo('Home', { screen: 'Portfolio' })}>
        {appLabels.common.viewWallet}
      </Button>
    </ScreenBox>
  );
}
