import { HostText } from 'app/connections/ui/HostText';
import { View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { LockSimple } from 'app/design-system/icons/LockSimple';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { extractHostName } from '../../rules/uris';

type HostNameProps = Omit<TextProps, 'children' | 'color'> & {
  uri?: string;
  /** Shows a lock if the page was loaded over HTTPS. */
  ssl?: boolean;
  /** Shown if `uri` isn't a URL. */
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
    <HostText color={color} flexShrink={1} {...props}>
      {host}
    </HostText>
  );
  if (!ssl || URL.parse(uri)?.protocol !== 'https:') return text;
  return (
    <View flexDirection="row" alignItems="center" justifyContent="center" gap="4">
      <LockSimple size={16} color={color} />
      {text}
    </View>
  );
}
