import type { SiteMetadata } from 'app/connections/siteScanApi';
import { ClientLogo } from 'app/connections/ui/ClientLogo';
import { BottomSheet, Text } from 'app/design-system';
import { formatString } from 'app/design-system/labels/formatString';
import { nameSite } from '../rules/nameSite';

interface ChainModalHeadProps {
  metadata: SiteMetadata;
  /** "{0}" stands for the site's name. */
  title: string;
  description: string;
}

/** Which site wants something of the networks. */
export const ChainModalHead = ({
  metadata: { name = '', url = '', icon },
  title,
  description,
}: ChainModalHeadProps) => (
  <>
    <ClientLogo uri={icon} />
    <Text variant="body-m-strong" numberOfLines={1} mt="12">
      {name}
    </Text>
    <Text variant="body-s" color="text-subdued" textAlign="center">
      {nameSite(url)}
    </Text>
    <BottomSheet.Title mt="16" mb="8" numberOfLines={5}>
      {formatString(title, name || nameSite(url))}
    </BottomSheet.Title>
    <Text variant="body-s" color="text-subdued" textAlign="center">
      {description}
    </Text>
  </>
);
