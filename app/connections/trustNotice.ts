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

/** How the wallet speaks of a site: in these colours, with this sign. */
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

/** The providers whose credit a line sets off. */
const SUPPORTED_TDS_SOURCES = ['blockaid'];

export type TrustNotice = ReturnType<typeof getTrustedDomainNoticeContent>;

/** What to say of a site that asks for something. */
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

/** Whether there is more to read about a site. One without a level must have been found harmless. */
export function shouldDisplayPopOver(
  level: TrustedLevel | undefined,
  verification: VerificationData | undefined,
): boolean {
  if (verification?.isMalicious) return false;
  return level === undefined ? verification !== undefined : EXPLAINED.includes(level);
}

/** How the button looks by which a site gets what it asks for. */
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
