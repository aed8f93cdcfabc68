import { TrustedLevel, type VerificationData } from 'app/connections/siteScanApi';
import {
  getTrustedDomainNoticeContent,
  shouldDisplayPopOver,
  type TrustNotice,
} from 'app/connections/trustNotice';
import { Text, View } from 'app/design-system';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import { TDSProvider } from './TDSProvider';

type NeutralDAppInfoProps = Omit<StyledTouchableOpacityProps, 'children'> & {
  /** Of the page that asks. */
  url?: string;
  /** Its address, or a picture of the app's own. */
  icon?: string | number;
  trustedLevel?: TrustedLevel;
  verificationData?: VerificationData;
  /** The wallet itself asks. */
  isInternal?: boolean;
};

/** Who asks for a transaction or a signature. A press tells how far a site can be trusted. */
export function NeutralDAppInfo({
  url = '',
  icon = '',
  trustedLevel,
  verificationData,
  isInternal = false,
  ...props
}: NeutralDAppInfoProps) {
  const popOver = usePopOver();
  const notice = getTrustedDomainNoticeContent(
    trustedLevel ?? TrustedLevel.UNVERIFIED,
    verificationData,
  );
  const hasMore = !isInternal && shouldDisplayPopOver(trustedLevel, verificationData);
  return (
    <PopOver
      ref={popOver}
      alignment="centered"
      backgroundColor="surface-default"
      borderWidth={1}
      borderColor="border-subdued"
      anchor={
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          alignSelf="center"
          maxWidth="100%"
          gap="12"
          py="8"
          pl="8"
          pr="16"
          borderRadius="32"
          backgroundColor={isInternal ? 'surface-subdued' : notice.backgroundColor}
          disabled={!hasMore}
          {...(!hasMore && { accessibilityRole: 'none' })}
          onPress={() => popOver.current?.pop()}
          {...props}
        >
          {isInternal ? (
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
          ) : (
            <SiteImage icon={icon} notice={notice} />
          )}
          {/* Whole: the end of a host says whose it is. */}
          <Text
            variant="body-s-strong"
            flexShrink={1}
            color={isInternal ? 'text-default' : notice.textColor}
          >
            {isInternal ? 'Kestrel Wallet' : url}
          </Text>
        </StyledTouchableOpacity>
      }
    >
      <TrustedDomainInfo noticeContent={notice} p="16" />
    </PopOver>
  );
}

function SiteImage({
  icon,
  notice: { Icon, weight, iconColor },
}: {
  icon: string | number;
  notice: TrustNotice;
}) {
  return (
    <View width={32} height={32}>
      <View flex={1} borderRadius="circle" overflow="hidden">
        <AdaptiveImage source={typeof icon === 'string' ? { uri: icon } : icon} size={32} />
      </View>
      <View
        position="absolute"
        right={-4}
        bottom={-4}
        width={18}
        height={18}
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        backgroundColor="surface-subdued"
      >
        <Icon size={16} weight={weight} color={iconColor} />
      </View>
    </View>
  );
}

type TrustedDomainInfoProps = Parameters<typeof View>[0] & { noticeContent: TrustNotice };

/** What the wallet knows of a site, and from whom. */
export function TrustedDomainInfo({ noticeContent, ...props }: TrustedDomainInfoProps) {
  const { Icon, weight, iconColor, title, description, showSeparator, providerName } =
    noticeContent;
  return (
    <View alignItems="center" gap="8" {...props}>
      <Icon size={20} weight={weight} color={iconColor} />
      <Text variant="body-s-strong" textAlign="center">
        {title}
      </Text>
      <Text variant="body-s" color="text-subdued" textAlign="center">
        {description}
      </Text>
      {showSeparator && <View alignSelf="stretch" height={1} backgroundColor="border-subdued" />}
      <TDSProvider providerName={providerName} />
    </View>
  );
}
