import type {
  NativeStackHeaderProps,
  NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { View } from 'app/design-system';
import { BackButton } from 'app/design-system/header/HeaderButton';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScreenInsets } from './ScreenInsets';

type ScreenProps = { navigation: { goBack: () => void } };

/** The header that screens share. The title is empty unless the route sets one. */
export const useScreenOptions =
  (useDefaultHeaderLeft = true) =>
  ({ navigation }: ScreenProps): NativeStackNavigationOptions => ({
    headerShown: true,
    title: '',
    headerLeft: useDefaultHeaderLeft ? () => <HeaderLeft navigation={navigation} /> : undefined,
    header: props => (
      <ScreenInsets>
        <StackHeader {...props} />
      </ScreenInsets>
    ),
  });

export const HeaderLeft = ({ navigation }: ScreenProps) => (
  <BackButton testID="iconGoBackHeaderLeft" onPress={() => navigation.goBack()} />
);

/** Replaces the native header, also on phones: the native one has its buttons in other places. */
function StackHeader({ back, options }: NativeStackHeaderProps) {
  const { top } = useSafeAreaInsets();
  const sides = { canGoBack: back !== undefined };
  return (
    <View
      px="20"
      pb="6"
      backgroundColor="background-default"
      style={[{ paddingTop: top }, options.headerStyle]}
    >
      <TopHeader
        prefixButton={options.headerLeft?.(sides) ?? false}
        suffixButton={options.headerRight?.(sides)}
      >
        {/* A screen reader would read an empty title as a heading without text. */}
        {options.title || null}
      </TopHeader>
    </View>
  );
}
