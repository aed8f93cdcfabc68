import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { CustomUsersThree } from 'app/design-system/icons/CustomUsersThree';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { SealCheck } from 'app/design-system/icons/SealCheck';
import { WarningCircle } from 'app/design-system/icons/WarningCircle';
import appLabels from 'app/design-system/labels/appLabels';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import type { ComponentType } from 'react';
import { TrustedLevel, type VerificationData } from './siteScanApi';

const texts = appLabels.trustedDomains;

interface TrustLook {
  Icon: ComponentType<IconProps>;
  weight: IconProps['weight'];
  iconColor: ColorKey;
  backgroundColor: ColorKey;
  textColor: ColorKey;
}

const DANGER: TrustLook = {
  Icon: WarningCircle,
  weight: 'fill',
  iconColor: 'icon-critical',
  backgroundColor: 'surface-critical',
  textColor: 'text-critical',
};
const COMMUNITY: TrustLook = {
  Icon: CheckCircle,
  weight: 'fill',
  iconColor: 'icon-subdued',
  backgroundColor: 'surface-neutral-opacity',
  textColor: 'text-default',
};
const INTERNAL: TrustLook = {
  Icon: SealCheck,
  weight: 'fill',
  iconColor: 'icon-success',
  backgroundColor: 'surface-success',
  textColor: 'text-success',
};
const PARTNER: TrustLook = {
  Icon: SealCheck,
  weight: 'fill',
  iconColor: 'icon-highlight',
  backgroundColor: 'surface-highlight',
  textColor: 'text-highlight',
};

function choose(level: TrustedLevel | undefined, isMalicious: boolean | undefined) {
  if (isMalicious) {
    const { partner, community } = texts.malicious;
    return { ...DANGER, ...(level === TrustedLevel.PARTNER ? partner : community) };
  }
  switch (level) {
    case TrustedLevel.INTERNAL:
      return { ...INTERNAL, ...texts.internal };
    case TrustedLevel.PARTNER:
      return { ...PARTNER, ...texts.partner };
    case TrustedLevel.VERIFIED_COMMUNITY:
      return {
        ...COMMUNITY,
        Icon: CustomUsersThree,
        weight: 'regular' as const,
        ...texts.verifiedCommunity,
      };
    case TrustedLevel.THREAT:
      return { ...DANGER, ...texts.threat };
    default:
      return { ...COMMUNITY, ...texts.community };
  }
}

/** The security providers whose name gets a line above it in the notice's popover. */
const SUPPORTED_TDS_SOURCES = ['blockaid'];

export type TrustNotice = ReturnType<typeof getTrustedDomainNoticeContent>;

/** The texts, icon and colours that tell the user how far the site behind a request can be trusted. */
export const getTrustedDomainNoticeContent = (
  level: TrustedLevel | undefined,
  verification: VerificationData | undefined,
) => ({
  ...choose(level, verification?.isMalicious),
  showSeparator: SUPPORTED_TDS_SOURCES.includes(verification?.source ?? ''),
  providerName: verification?.source,
});

const EXPLAINED: (TrustedLevel | undefined)[] = [
  TrustedLevel.INTERNAL,
  TrustedLevel.PARTNER,
  TrustedLevel.VERIFIED_COMMUNITY,
];

/**
 * Whether the notice opens a popover with details. For a site without a trust level, only if a scan found it harmless.
 */
export function shouldDisplayPopOver(
  level: TrustedLevel | undefined,
  verification: VerificationData | undefined,
): boolean {
  if (verification?.isMalicious) return false;
  return level === undefined ? verification !== undefined : EXPLAINED.includes(level);
}

/** The variant of the button that approves a site's request: `critical` if the site may be dangerous. */
export function getPrimaryButtonVariant(
  level: TrustedLevel | undefined,
  verification: VerificationData | undefined,
): 'primary' | 'critical' {
  switch (level) {
    case TrustedLevel.UNVERIFIED:
      return verification?.isMalicious === false ? 'primary' : 'critical';
    case TrustedLevel.DOMAIN_MISMATCH:
    case TrustedLevel.THREAT:
      return 'critical';
    default:
      return 'primary';
  }
}
