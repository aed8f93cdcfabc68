import { useAuthNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { AppIcon } from './AppIcon';
import { SkyBackdrop } from './drawings/SkyBackdrop';
import { PolicyNote } from './PolicyNote';

const texts = appLabels.welcome;

/** Where a device without a wallet begins. */
export function Welcome() {
  const navigation = useAuthNavigation();
  const open = (route: 'Register' | 'Login') => {
    trackingManager.sendEvent(TrackingActionType.Click, TrackingCategory.Onboarding, route);
    navigation.navigate(route, { type: 'new' });
  };
  return (
    <ScreenBox>
      <View flex={1} alignItems="center" justifyContent="center">
        <SkyBackdrop />
        <AppIcon size={80} />
        <Text variant="h3-strong" role="heading" textAlign="center" mt="24">
          {texts.title}
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="8" maxWidth={280}>
          {texts.description}
        </Text>
      </View>
      <Button onPress={() => open('Register')}>{texts.create}</Button>
      <Button variant="subtle" mt="12" onPress={() => open('Login')}>
        {texts.addExisting}
      </Button>
      <View mt="20" mb="16" mx="20">
        <PolicyNote />
      </View>
    </ScreenBox>
  );
}
