import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Text } from '../base/Text';
import { View, type ViewProps } from '../base/View';
import { BackButton, SIZE_36 } from './BackButton';

export type ScreenHeaderProps = Omit<ViewProps, 'children'> & {
  /** The title; anything but a text is drawn as it is. */
  children?: ReactNode;
  /** Stands in place of the way back. */
  prefixButton?: ReactNode;
  suffixButton?: ReactNode;
  onPressPrefixButton?: () => void;
};

/** A title in the middle of the row, whatever stands at its ends. */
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
        <View style={styles.title} px="48">
          <Text role="heading" variant="body-m-strong" textAlign="center" numberOfLines={1}>
            {children}
          </Text>
        </View>
      ) : (
        <View style={styles.title}>{children}</View>
      )}
      {prefixButton ?? <BackButton onPress={onPressPrefixButton} />}
      {suffixButton}
    </View>
  );
}

const styles = StyleSheet.create({
  title: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
});
