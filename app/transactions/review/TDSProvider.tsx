/*
 * Turns a provider's name into a small line with its icon and its properly spelled name. The name
 * is lowered, checked against a fixed table and only then used as a key, so text from outside is
 * not itself displayed.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { ShieldCheckered } from 'app/design-system/icons/ShieldCheckered';
import { Walletconnect } from 'app/design-system/icons/Walletconnect';
import appLabels from 'app/design-system/labels/appLabels';

const PROVIDERS = {
  blockaid: { name: 'Blockaid', Icon: ShieldCheckered },
  walletconnect: { name: 'WalletConnect', Icon: Walletconnect },
};

/**
 * Looks at own keys only. With `in`, a name such as `constructor` would pass through the
 * prototype, and the lookup would give no icon to render.
 */
const isKnown = (name: string): name is keyof typeof PROVIDERS => Object.hasOwn(PROVIDERS, name);

/**
 * The icon is drawn two points larger than these numbers: 12 for `normal` and 22 for `large`.
 */
const SIZES = { normal: 10, large: 20 };

type TDSProviderProps = Omit<ViewProps, 'children'> & {
  providerName?: string;
  size?: keyof typeof SIZES;
};

/** Names the company that rated a site or a transaction. Renders nothing for an unknown company. */
export function TDSProvider({ providerName = '', size = 'normal', ...props }: TDSProviderProps) {
  // The table's keys are in lower case, so `Blockaid` and `BLOCKAID` both find `blockaid`.
  const key = providerName.toLowerCase();
  if (!isKnown(key)) return null;
  const { name, Icon } = PROVIDERS[key];
  return (
    <View flexDirection="row" alignItems="center" justifyContent="center" gap="4" {...props}>
      <Text variant="body-xs" color="text-subdued">
        {appLabels.trustedDomains.poweredBy}
      </Text>
      <Icon size={SIZES[size] + 2} weight="fill" color="icon-default" />
      <Text variant={size === 'large' ? 'body-s-strong' : 'label-s'}>{name}</Text>
    </View>
  );
}
