import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { Text, useSorrel } from 'app/design-system';
import { HeaderLeft } from './HeaderLeft';

type ScreenProps = { navigation: { goBack: () => void } };

/** The header that screens share. The title is empty unless the route sets one. */
export function useScreenOptions(useDefaultHeaderLeft = true) {
  const { colors } = useSorrel();
  return ({ navigation }: ScreenProps): NativeStackNavigationOptions => ({
    headerShown: true,
    headerBackVisible: false,
    headerBackButtonDisplayMode: 'minimal',
    headerShadowVisible: false,
    headerTitleAlign: 'center',
    title: '',
    headerStyle: { backgroundColor: colors['background-default'] },
    headerTintColor: colors['text-default'],
    headerTitle: ({ children }) => (
      <Text variant="body-m-strong" testID="headerTitle" numberOfLines={1}>
        {children}
      </Text>
    ),
    headerLeft: useDefaultHeaderLeft ? () => <HeaderLeft navigation={navigation} /> : undefined,
  });
}
