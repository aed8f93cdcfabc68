import { readName } from 'app/connections/readName';
import type { SiteMetadata } from 'app/connections/siteScanApi';
import { ClientLogo } from 'app/connections/ui/ClientLogo';
import { HostText } from 'app/connections/ui/HostText';
import { BottomSheet, Text, View } from 'app/design-system';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import { formatString } from 'app/design-system/labels/formatString';
import { CornerBadge } from 'app/design-system/layout/CornerBadge';
import { nameSite } from '../rules/nameSite';

interface ChainModalHeadProps {
  metadata: SiteMetadata;
  /** In both texts "{0}" stands for the site's name and "{1}" for the networks. */
  title: string;
  description: string;
  chains?: string;
  isWarning?: boolean;
}

const LONGEST_HOST = 30;
/** Keeps only the end of a long host, which shows who owns it. A host may be as long as a sentence. */
const shortenHost = (host: string) =>
  host.length > LONGEST_HOST ? `…${host.slice(-LONGEST_HOST)}` : host;

/** Makes the sentence run from left to right, even if it begins with an Arabic or Hebrew name. */
const FROM_THE_LEFT = '\u200e';

/** The head of a sheet about networks: the site that sent the request, and what it asks for or why it was refused. */
export function ChainModalHead({
  metadata: { url = '', icon, ...metadata },
  title,
  description,
  chains = '',
  isWarning = false,
}: ChainModalHeadProps) {
  const name = readName(metadata.name);
  const host = nameSite(url);
  const asker = name ?? shortenHost(host);
  return (
    <>
      <View>
        <ClientLogo uri={icon} />
        {isWarning && (
          <CornerBadge size={28} right={-8} bottom={-8}>
            <WarningCircle size={28} weight="fill" color="icon-warning" />
          </CornerBadge>
        )}
      </View>
      {name && (
        <Text variant="body-m-strong" numberOfLines={1} mt="12">
          {name}
        </Text>
      )}
      <HostText variant="body-s" textAlign="center" mt={name ? undefined : '12'}>
        {host}
      </HostText>
      <BottomSheet.Title mt="16" mb="8" numberOfLines={5}>
        {FROM_THE_LEFT + formatString(title, asker, chains)}
      </BottomSheet.Title>
      <Text variant="body-s" color="text-subdued" textAlign="center">
        {FROM_THE_LEFT + formatString(description, asker, chains)}
      </Text>
    </>
  );
}
