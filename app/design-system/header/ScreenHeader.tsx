import { useNavigation } from '@react-navigation/native';
import { device } from 'app/platform/device';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Text } from '../base/Text';
import { View, type ViewProps } from '../base/View';
import { BackButton, SIZE_36 } from './HeaderButton';

export type ScreenHeaderProps = Omit<ViewProps, 'children'> & {
  /** The title. Anything but a string is rendered as it is. */
  children?: ReactNode;
  /** Replaces the back button. */
  prefixButton?: ReactNode;
  suffixButton?: ReactNode;
  onPressPrefixButton?: () => void;
};

/** A header whose title is centred in the row, whatever is at its ends. */
export function ScreenHeader({
  children,
  prefixButton,
  suffixButton,
  onPressPrefixButton,
  ...props
}: ScreenHeaderProps) {
  return (
    <View
      minHeight={SIZE_36}
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      {...props}
    >
      {typeof children === 'string' ? (
        <View style={styles.title} px="44">
          <Text
            role="heading"
            variant="body-m-strong"
            textAlign="center"
            numberOfLines={1}
            testID="headerTitle"
          >
            {children}
          </Text>
        </View>
      ) : (
        <View style={styles.title}>{children}</View>
      )}
      {prefixButton ?? <BackButton onPress={onPressPrefixButton} />}
      {suffixButton && <View style={styles.suffix}>{suffixButton}</View>}
    </View>
  );
}

/** The distance from the top of the screen to a header's icons, which are 32 points high. */
export const getHeaderTopSpace = (topInset: number, isIOS: boolean): number =>
  topInset + (isIOS && topInset >= 40 ? 8 : 16);

/** How far the buttons extend beyond their icons on each side. */
const BUTTON_RIM = (SIZE_36 - 32) / 2;

/**
 * For screens with a padding of 20 points at the sides. The back button is then in the same place as that of
 * `HeaderBar`.
 */
export function TopHeader({ style, ...props }: ScreenHeaderProps) {
  const { top } = useSafeAreaInsets();
  const navigation = useNavigation();
  const marginTop = getHeaderTopSpace(top, device.isIOS) - top - BUTTON_RIM;
  return (
    <ScreenHeader
      // Otherwise the content would cover the lower edge of the touch areas.
      zIndex={1}
      onPressPrefixButton={() => navigation.goBack()}
      {...props}
      style={[{ marginTop, marginHorizontal: -BUTTON_RIM }, style]}
    />
  );
}

const styles = StyleSheet.create({
  title: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  suffix: { marginLeft: 'auto' },
});
