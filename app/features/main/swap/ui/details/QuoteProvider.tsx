/*
 * Turns a provider's key into a name and, where there is one, a logo. Known keys come from a fixed
 * table. Any other key is passed through toLine with a limit of 12, and the text stays on one
 * line, so it can't take over the row.
 */
import { toLine } from 'app/core/untrustedTexts/untrustedTexts';
import { Text, View } from 'app/design-system';
import { Kestrel } from 'app/design-system/icons/Kestrel';
import { KyberSwap } from 'app/design-system/icons/KyberSwap';

/**
 * A provider without a logo still needs its entry, with Logo undefined. It is then shown by name
 * alone.
 */
const PROVIDERS = new Map([
  ['sluice', { name: 'Sluice', Logo: Kestrel }],
  ['kyberswap', { name: 'KyberSwap', Logo: KyberSwap }],
  ['relay', { name: 'Relay', Logo: undefined }],
]);

const LONGEST_KEY = 12;
export const shortenKey = (provider: string): string => toLine(provider, LONGEST_KEY);

/** An unknown provider is shown by its key. */
export const getProviderName = (provider: string): string =>
  PROVIDERS.get(provider)?.name ?? shortenKey(provider);

export function QuoteProvider({ provider }: { provider: string }) {
  const Logo = PROVIDERS.get(provider)?.Logo;
  return (
    <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
      {Logo && <Logo size={16} />}
      <Text variant="body-s-strong" numberOfLines={1} flexShrink={1}>
        {getProviderName(provider)}
      </Text>
    </View>
  );
}
