import type { SiteMetadata } from 'app/connections/siteScanApi';
import { Button, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { formatDateTime, TIME_FORMAT } from 'app/design-system/time/formatDateTime';
import { toReadableSiweKey } from 'app/transactions/requests/toReadableSiweKey';
import { readSignIn } from 'kits/dapp';
import { useMemo, useState } from 'react';
import { findForeignFields } from '../../rules/foreignSites';

const label = appLabels.signMessageModal;
const TIMES = ['issuedAt', 'expirationTime', 'notBefore'];
/** These fields are shown elsewhere on the sheet, so they are left out here unless they name another site. */
const SHOWN_ABOVE = ['address', 'domain', 'uri'];

interface MessageContainerProps {
  content: string;
  /**
   * The requesting site. If nothing proves that the request comes from there, every site in the message counts as
   * another one.
   */
  asker: SiteMetadata;
}

/** The message to be signed. A sign-in message (EIP-4361) is shown field by field, or as raw text. */
export function MessageContainer({ content, asker }: MessageContainerProps) {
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
          <SiweMessageContent fields={fields} foreign={findForeignFields(fields, asker)} />
        ) : (
          <Text variant="body-s" selectable>
            {content}
          </Text>
        )}
      </View>
    </View>
  );
}

interface SiweMessageContentProps {
  fields: NonNullable<ReturnType<typeof readSignIn>>;
  foreign: string[];
}

const SiweMessageContent = ({ fields, foreign }: SiweMessageContentProps) =>
  fields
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

function write(name: string, value: string): string {
  if (value === '') return '-';
  return TIMES.includes(name) ? formatDateTime(new Date(value), TIME_FORMAT.FULL) : value;
}
