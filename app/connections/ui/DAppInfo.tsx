/*
 * Shows a framed logo beside two lines of text: the name that `readName` accepts, and the host
 * below it. Without such a name the host moves up into the first line and the second line is left
 * out, so the host is visible in both cases and appears once.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Info } from 'app/design-system/icons/Info';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { readName } from '../readName';
import { ClientLogo } from './ClientLogo';
import { HostText } from './HostText';

type DAppInfoProps = Omit<ViewProps, 'children'> & {
  data: { logoUrl?: string; name?: string; hostName?: string };
  /**
   * Makes the first line touchable and adds the info icon. Without it the line is disabled and
   * gives up its accessibility role, so that screen readers don't announce a button that does
   * nothing.
   */
  onViewDetail?: () => void;
};

/** A site's or dApp's logo, name and host. */
export function DAppInfo({
  data: { logoUrl = '', name, hostName = '' },
  onViewDetail,
  ...props
}: DAppInfoProps) {
  // Decides both lines below, so they can't disagree.
  const ownName = readName(name);
  return (
    <View flexDirection="row" alignItems="center" gap="12" {...props}>
      <View
        width={48}
        height={48}
        alignItems="center"
        justifyContent="center"
        borderRadius="12"
        borderWidth={1}
        borderColor="border-subdued"
      >
        <ClientLogo uri={logoUrl} size={30} />
      </View>
      <View flex={1}>
        <StyledTouchableOpacity
          flexDirection="row"
          alignItems="center"
          gap="4"
          disabled={!onViewDetail}
          {...(!onViewDetail && { accessibilityRole: 'none' })}
          onPress={onViewDetail}
        >
          {ownName ? (
            <Text variant="body-m-strong" numberOfLines={1} flexShrink={1}>
              {ownName}
            </Text>
          ) : (
            <HostText variant="body-m-strong" color="text-default" flexShrink={1}>
              {hostName}
            </HostText>
          )}
          {onViewDetail && <Info size={16} weight="fill" color="icon-subdued" />}
        </StyledTouchableOpacity>
        {ownName && <HostText variant="body-s">{hostName}</HostText>}
      </View>
    </View>
  );
}
