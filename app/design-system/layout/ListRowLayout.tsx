import { StyleSheet } from 'react-native';
import { View, type ViewProps } from '../base/View';

const Container = (props: ViewProps) => <View flexDirection="row" {...props} />;

/** Takes the width that `Right` leaves. Its content is positioned absolutely, so it never widens the row. */
const Left = ({ children, ...props }: ViewProps) => (
  <View flex={1} minWidth="30%" {...props}>
    <View style={StyleSheet.absoluteFill}>{children}</View>
  </View>
);

const Right = (props: ViewProps) => <View maxWidth="70%" {...props} />;

export const ListRowLayout = { Container, Left, Right };
