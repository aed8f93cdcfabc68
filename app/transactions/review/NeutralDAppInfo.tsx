import type { SiteMetadata } from 'app/connections/siteScanApi';
import { toSafeIcon } from 'app/connections/toSafeIcon';
import type { TrustNotice } from 'app/connections/trustNotice';
import { Text, View } from 'app/design-system';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import appLabels from 'app/design-system/labels/appLabels';
import { CornerBadge } from 'app/design-system/layout/CornerBadge';
import { TrustChip } from './TrustChip';

type NeutralDAppInfoProps = Pick<SiteMetadata, 'url' | 'trustedLevel' | 'verificationData'> & {
  /** A URL, or an image that is bundled with the app. */
  icon?: string | number;
  /** Whether the request comes from the wallet itself. */
  isInternal?: boolean;
};

/** Shows which site requests a transaction or a signature. */
export const NeutralDAppInfo = ({
  url = '',
  icon = '',
  isInternal = false,
  ...trust
}: NeutralDAppInfoProps) => (
  <TrustChip
    {...trust}
    gap="12"
    py="8"
    pl="8"
    pr="16"
    borderRadius="32"
    {...(isInternal && { disabled: true, backgroundColor: 'surface-subdued' })}
  >
    {notice => (
      <>
        {isInternal ? <OwnImage /> : <SiteImage icon={icon} notice={notice} />}
        {/* Must show the whole host, since its end tells who owns it. No host needs more lines. */}
        <Text
          variant="body-s-strong"
          flexShrink={1}
          numberOfLines={10}
          color={isInternal ? 'text-default' : notice.textColor}
        >
          {isInternal ? 'Kestrel Wallet' : toOrigin(url)}
        </Text>
      </>
    )}
  </TrustChip>
);

/**
 * Only the origin. The rest of the URL is chosen by the site: it may contain another site's name, or fill the sheet.
 */
function toOrigin(url: string): string {
  const { protocol, host } = URL.parse(url) ?? {};
  return host ? `${protocol}//${host}` : url || appLabels.trustedDomains.unknown;
}

const OwnImage = () => (
  <View
    width={32}
    height={32}
    alignItems="center"
    justifyContent="center"
    borderRadius="circle"
    backgroundColor="surface-default"
  >
    <KestrelLogo size={20} />
  </View>
);

function SiteImage({
  icon,
  notice: { Icon, weight, iconColor, title },
}: {
  icon: string | number;
  notice: TrustNotice;
}) {
  return (
    <View width={32} height={32}>
      <View flex={1} borderRadius="circle" overflow="hidden">
        <AdaptiveImage
          source={typeof icon === 'string' ? { uri: toSafeIcon(icon) } : icon}
          size={32}
        />
      </View>
      <CornerBadge role="img" aria-label={title} size={18} backgroundColor="surface-subdued">
        <Icon size={16} weight={weight} color={iconColor} />
      </CornerBadge>
    </View>
  );
}
