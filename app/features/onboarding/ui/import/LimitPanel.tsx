/*
 * Shows a centred notice that the limit of seed phrases is reached and how to make room for
 * another.
 */
import { Text, View } from 'app/design-system';
import { MAX_SEED_WALLET } from 'app/wallets/rules/walletLimits';

/** Why no further phrase can be imported. */
export function LimitPanel() {
  // The number comes from `MAX_SEED_WALLET`, while the remaining text is fixed. The emoji is
  // hidden from screen readers.
  return (
    <View mt="4xl" px="L" alignItems="center">
      <Text variant="h1" textAlign="center" aria-hidden>
        🥺
      </Text>
      <Text variant="h6" textAlign="center" mt="L">
        Limit reached!
      </Text>
      <Text color="text-subdued" textAlign="center" mt="S">
        {`You’ve reached the ${MAX_SEED_WALLET} seed phrase limit. Back one up and remove it to import a new one.`}
      </Text>
    </View>
  );
}
