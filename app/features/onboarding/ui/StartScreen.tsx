/*
 * Shows the logo, the app's name and a slogan in the middle of the screen. It takes no props,
 * keeps no state and has nothing to press.
 */
import { Text, View } from 'app/design-system';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';

/** What a device without a wallet shows first. */
export function StartScreen() {
  return (
    <View
      flex={1}
      alignItems="center"
      justifyContent="center"
      px="XL"
      backgroundColor="background-default"
    >
      <KestrelLogo size={112} />
      <Text variant="display-l" role="heading" mt="2xl" textAlign="center">
        Kestrel Wallet
      </Text>
      <Text variant="body-m" color="text-subdued" mt="S" textAlign="center" maxWidth={260}>
        Forged for gaming, trading, earning, and collecting.
      </Text>
    </View>
  );
}
