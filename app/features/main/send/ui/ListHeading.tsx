import { Text, View } from 'app/design-system';

/** The heading of a group of recipients. */
export const ListHeading = ({ children }: { children: string }) => (
  <View mt="16" pb="8" borderBottomWidth={1} borderColor="border-subdued">
    <Text role="heading" variant="body-s" color="text-subdued">
      {children}
    </Text>
  </View>
);
