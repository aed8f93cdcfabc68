import { type SiteMetadata, TrustedLevel } from 'app/connections/siteScanApi';
import { getTrustedDomainNoticeContent, shouldDisplayPopOver } from 'app/connections/trustNotice';
import { Text } from 'app/design-system';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TrustedDomainInfo } from 'app/transactions/review/NeutralDAppInfo';
import { readHostOr } from '../../rules/readHostOr';

type DAppUrlProps = Pick<SiteMetadata, 'url' | 'trustedLevel' | 'verificationData'>;

/** The site's host, in the colours of how far it can be trusted. A press tells more about that. */
export function DAppUrl({ url = '', trustedLevel, verificationData }: DAppUrlProps) {
  const popOver = usePopOver();
  const notice = getTrustedDomainNoticeContent(
    trustedLevel ?? TrustedLevel.UNVERIFIED,
    verificationData,
  );
  const hasMore = shouldDisplayPopOver(trustedLevel, verificationData);
  const { Icon, weight, iconColor, backgroundColor, textColor } = notice;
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
          gap="4"
          px="12"
          py="6"
          borderRadius="16"
          backgroundColor={backgroundColor}
          disabled={!hasMore}
          {...(!hasMore && { accessibilityRole: 'none' })}
          onPress={() => popOver.current?.pop()}
        >
          <Icon size={16} weight={weight} color={iconColor} />
          {/* Whole: the end of a host says whose it is. */}
          <Text variant="body-s" color={textColor} flexShrink={1}>
            {readHostOr(url)}
          </Text>
        </StyledTouchableOpacity>
      }
    >
      <TrustedDomainInfo noticeContent={notice} p="16" />
    </PopOver>
  );
}
