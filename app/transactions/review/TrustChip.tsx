/*
 * Draws a pressable chip whose look follows from a site's trust level and verification data, with
 * a popover that explains the rating. Both values are turned into one notice, which colours the
 * chip, goes to the caller's render function and fills the popover, so the three can't disagree.
 * The same values decide whether the chip can be pressed, unless the caller says so itself.
 */
import type { SiteMetadata } from 'app/connections/siteScanApi';
import {
  getTrustedDomainNoticeContent,
  shouldDisplayPopOver,
  type TrustNotice,
} from 'app/connections/trustNotice';
import { Text, View } from 'app/design-system';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { LayerTitle } from 'app/design-system/sheet/ModalLayer';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';
import { TDSProvider } from './TDSProvider';

type TrustChipProps = Omit<StyledTouchableOpacityProps, 'children'> &
  Pick<SiteMetadata, 'trustedLevel' | 'verificationData'> & {
    /**
     * A function instead of nodes, so that the content can take its colours and icon from the
     * notice worked out here.
     */
    children: (notice: TrustNotice) => ReactNode;
  };

/** Names a site, in a colour that shows how far it can be trusted. Pressing it explains why. */
export function TrustChip({
  trustedLevel,
  verificationData,
  disabled = !shouldDisplayPopOver(trustedLevel, verificationData),
  children,
  ...props
}: TrustChipProps) {
  const popOver = usePopOver();
  const notice = getTrustedDomainNoticeContent(trustedLevel, verificationData);
  // `props` are spread last, so a caller's background replaces the notice's, as `NeutralDAppInfo`
  // does for internal requests. `disabled` is taken out beforehand, which lets it also remove the
  // button role.
  return (
    <PopOver
      ref={popOver}
      alignment="centered"
      anchor={
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          alignSelf="center"
          maxWidth="100%"
          backgroundColor={notice.backgroundColor}
          disabled={disabled}
          {...(disabled && { accessibilityRole: 'none' })}
          onPress={() => popOver.current?.pop()}
          {...props}
        >
          {children(notice)}
        </StyledTouchableOpacity>
      }
    >
      <TrustedDomainInfo notice={notice} />
    </PopOver>
  );
}

/** What is known about a site, and which company says so. */
function TrustedDomainInfo({ notice }: { notice: TrustNotice }) {
  const { Icon, weight, iconColor, title, description, showSeparator, providerName } = notice;
  return (
    <View alignItems="center" gap="8" p="16">
      <Icon size={20} weight={weight} color={iconColor} />
      <LayerTitle variant="body-s-strong" textAlign="center">
        {title}
      </LayerTitle>
      <Text variant="body-s" color="text-subdued" textAlign="center">
        {description}
      </Text>
      {showSeparator && <View alignSelf="stretch" height={1} backgroundColor="border-subdued" />}
      <TDSProvider providerName={providerName} />
    </View>
  );
}
