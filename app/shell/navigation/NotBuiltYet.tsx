import { useNavigationState, useRoute } from '@react-navigation/native';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { tabLabels } from './tabBar/tabLabels';

const titles: Partial<Record<string, string>> = tabLabels;

/** Stands in for a screen that comes later: it says so and leads back. */
export function NotBuiltYet() {
  const navigation = useNavigation();
  const { name } = useRoute();
  // A screen that a link opens is drawn before the navigator knows of the one below it.
  const canGoBack = useNavigationState(() => navigation.canGoBack());
  return (
    <ScreenBox>
      <View flex={1} justifyContent="center" alignItems="center" px="XL">
        <Text variant="heading" role="heading" textAlign="center">
          {titles[name] ?? name}
        </Text>
        <Text variant="body-s" color="text-subdued" mt="S" textAlign="center">
          This screen isn't available yet.
        </Text>
        {canGoBack && (
          <Button variant="subtle" size="small" mt="XL" onPress={() => navigation.goBack()}>
            Go back
          </Button>
        )}
      </View>
    </ScreenBox>
  );
}
