import type { SiteMetadata } from 'app/connections/siteScanApi';
import { Text } from 'app/design-system';
import { TrustChip } from 'app/transactions/review/TrustChip';
import { nameSite } from '../../rules/nameSite';

type DAppUrlProps = Pick<SiteMetadata, 'url' | 'trustedLevel' | 'verificationData'>;

/** The host of a site that wants to connect. */
export const DAppUrl = ({ url = '', ...trust }: DAppUrlProps) => (
  <TrustChip {...trust} gap="4" px="12" py="6" borderRadius="16">
    {({ Icon, weight, iconColor, textColor }) => (
      <>
        <Icon size={16} weight={weight} color={iconColor} />
        {/* Not truncated: the end of a host shows who owns it. */}
        <Text variant="body-s" color={textColor} flexShrink={1}>
          {nameSite(url)}
        </Text>
      </>
    )}
  </TrustChip>
);
