import type { SiteMetadata } from 'app/connections/siteScanApi';
import { Button, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { formatDateTime, TIME_FORMAT } from 'app/design-system/time/formatDateTime';
import { toReadableSiweKey } from 'app/transactions/requests/toReadableSiweKey';
import { isSameHost, readHost, readSignIn } from 'kits/dapp';
import { useMemo, useState } from 'react';

const label = appLabels.signMessageModal;
const TIMES = ['issuedAt', 'expirationTime', 'notBefore'];
/** Stand elsewhere on the sheet. */
const SHOWN_ABOVE = ['address', 'domain', 'uri'];

interface MessageContainerProps {
  content: string;
  /** Who asks. The message says where it signs in to unless it is there, and nobody doubts that. */
  asker: SiteMetadata;
}

/** What is to be signed. A sign-in message is read field by field, or as it stands. */
export function MessageContainer({ content, asker }: MessageContainerProps) {
  const host = asker.isClaimed ? '' : readHost(asker.url);
  const fields = useMemo(() => readSignIn(content), [content]);
  const [isRaw, setRaw] = useState(false);
  return (
    <View mt="24">
      <View flexDirection="row" alignItems="center" justifyContent="space-between" mb="8">
        <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase">
          {label.title}
        </Text>
        {fields && (
          <Button variant="subtle" size="xsmall" onPress={() => setRaw(!isRaw)}>
            {isRaw ? label.buttonFormatted : label.buttonRaw}
          </Button>
        )}
      </View>
      <View p="16" gap="12" borderRadius="12" backgroundColor="surface-subdued">
        {fields && !isRaw ? (
          <SiweMessageContent fields={fields} host={host} />
        ) : (
          <Text variant="body-s" selectable>
            {content}
          </Text>
        )}
      </View>
    </View>
  );
}

type Fields = NonNullable<ReturnType<typeof readSignIn>>;

function SiweMessageContent({ fields, host }: { fields: Fields; host: string }) {
  const foreign = fields
    .filter(([name, value]) => WHERE_TO[name] && !isSameHost(WHERE_TO[name](value), host))
    .map(([name]) => name);
  return fields
    .filter(([name]) => !SHOWN_ABOVE.includes(name) || foreign.includes(name))
    .map(([name, value]) => (
      <View key={name} gap="4">
        <Text
          variant="label-s"
          color={foreign.includes(name) ? 'text-critical' : 'text-subdued'}
          textTransform="uppercase"
        >
          {toReadableSiweKey(name)}
        </Text>
        <Text variant="body-s">{write(name, value)}</Text>
      </View>
    ));
}

/** The fields that say to whom the account signs in, and how their host is read. */
const WHERE_TO: Record<string, (value: string) => string> = {
  domain: value => readHost(`https://${value}`),
  uri: readHost,
};

function write(name: string, value: string): string {
  if (value === '') return '-';
  return TIMES.includes(name) ? formatDateTime(new Date(value), TIME_FORMAT.FULL) : value;
}
