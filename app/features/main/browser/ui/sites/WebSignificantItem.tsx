import { HostText } from 'app/connections/ui/HostText';
import type { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { dateTime } from 'app/design-system/time/dateTime';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';
import { Favicon } from './Favicon';
import { useWebMetadata } from './useSites';
import { VerifiedLevelIcon } from './VerifiedLevelIcon';

export type WebSignificantItemProps = Omit<ViewProps, 'children'> & {
  uri?: string;
  /** By default, the icon of the site at `uri`. */
  icon?: string;
  title?: string;
  subTitle?: string;
  /** Milliseconds since the epoch. */
  latestVisitTime?: number;
  /** Such as "hh:mm A". By default, the date is left out if it is today, and the year if it is this month. */
  latestVisitTimeFormat?: string;
  verifyLevel?: VerifiedLevel;
  /** `prefix` and `suffix` are shown before and after the part that can be pressed. */
  prefix?: ReactNode;
  suffix?: ReactNode;
  /** `false` while the list is being reordered. A press then only points out the row's grip. */
  isButton?: boolean;
  activeOpacity?: number;
  onPress?: () => void;
};

/** Screen readers get the row as plain text. */
const NO_BUTTON = {
  accessible: false,
  accessibilityRole: 'none',
  focusable: false,
  activeOpacity: 1,
} as const;

/** A row for a site, with its icon, its title and a second line. */
export function WebSignificantItem({
  uri,
  icon,
  title,
  subTitle = FallbackString,
  latestVisitTime,
  latestVisitTimeFormat,
  verifyLevel,
  prefix,
  suffix,
  isButton = true,
  activeOpacity = 0.6,
  onPress,
  ...props
}: WebSignificantItemProps) {
  const site = useWebMetadata(uri);
  const visit =
    latestVisitTime !== undefined && formatVisit(latestVisitTime, latestVisitTimeFormat);
  return (
    <View flexDirection="row" alignItems="center" {...props}>
      {prefix}
      <StyledTouchableOpacity
        flex={1}
        flexDirection="row"
        alignItems="center"
        gap="12"
        minHeight={44}
        hitSlop={0}
        activeOpacity={activeOpacity}
        onPress={onPress}
        {...(!isButton && NO_BUTTON)}
      >
        <Favicon uri={icon || site?.logoUrl} size={32} borderRadius="8" />
        <View flex={1}>
          <View flexDirection="row" alignItems="center" gap="4">
            <Text variant="body-m" numberOfLines={1} flexShrink={1}>
              {title || appLabels.browser.untitled}
            </Text>
            <VerifiedLevelIcon verifiedLevel={verifyLevel} size={14} />
          </View>
          <HostText variant="body-s">{visit ? `${subTitle} • ${visit}` : subTitle}</HostText>
        </View>
      </StyledTouchableOpacity>
      {suffix}
    </View>
  );
}

function formatVisit(time: number, format?: string): string {
  const visit = dateTime(time);
  if (format) return visit.format(format);
  if (visit.isToday()) return visit.format('hh:mm A');
  const isThisMonth = visit.isSame(Date.now(), 'month');
  return visit.format(isThisMonth ? 'MMM D, hh:mm A' : 'MMM D, YYYY hh:mm A');
}
