/*
 * A placeholder page that centres a heading, a short notice and the owner's account on the screen.
 * It loads no holdings and takes only the owner's address and the tab bar's height from hooks.
 */
import { useBottomTabHeight } from 'app/core/navigation/bottomTabs';
import { ScreenBox, Text, View } from 'app/design-system';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';

/** The first home tab. So far it shows whose wallet this is, and not yet what it holds. */
export function Portfolio() {
  const address = useOwnerAddress();
  // Used as the bottom margin, so that the content is centred in the space above the tab bar and
  // not behind it.
  const tabBarHeight = useBottomTabHeight();
  return (
    <ScreenBox edges={['top']}>
      <View flex={1} justifyContent="center" style={{ marginBottom: tabBarHeight }}>
        <Text variant="h4-strong" role="heading" textAlign="center">
          Portfolio
        </Text>
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="8">
          Your wallet is ready. What it holds can't be shown here yet.
        </Text>
        <AccountInfo
          address={address}
          mt="24"
          py="16"
          borderRadius="card"
          backgroundColor="surface-default"
        />
      </View>
    </ScreenBox>
  );
}
