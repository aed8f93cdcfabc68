import { Text, View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { LockSimple } from 'app/design-system/icons/LockSimple';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { Text as InnerText } from 'react-native';
import { extractHostName } from '../../rules/uris';

// The end of a host says whose it is. Browsers cut the start off only where a text runs from the right.
const CUT_AT_START = { ellipsizeMode: 'head', dir: 'rtl' } as const;
const FROM_THE_LEFT = { dir: 'ltr' };

type HostNameProps = Omit<TextProps, 'children' | 'color'> & {
  uri?: string;
  /** Marks a page whose connection is safe. */
  ssl?: boolean;
  /** Stands for what is no address. */
  fallback?: string;
  color?: ColorKey;
};

/** The host of a page, without "www.". */
export function HostName({
  uri = '',
  ssl = false,
  fallback = '',
  color = 'text-subdued',
  ...props
}: HostNameProps) {
  const host = extractHostName(uri, fallback);
  if (!host) return null;
  const text = (
    <Text
      color={color}
      numberOfLines={1}
      flexShrink={1}
      textAlign="left"
      {...CUT_AT_START}
      {...props}
    >
      <InnerText {...FROM_THE_LEFT}>{host}</InnerText>
    </Text>
  );
  if (!ssl || URL.parse(uri)?.protocol !== 'https:') return text;
  return (
    <View flexDirection="row" alignItems="center" justifyContent="center" gap="4">
      <LockSimple size={16} color={color} />
      {text}
    </View>
  );
}
