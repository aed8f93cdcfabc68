import type { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { dateTime } from 'app/design-system/time/dateTime';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';
import { Favicon } from './Favicon';
import { useWebMetadata } from './useSites';
import { VerifiedLevelIcon } from './VerifiedLevelIcon';

type PressProps = Pick<StyledTouchableOpacityProps, 'disabled' | 'activeOpacity' | 'onPress'>;

type WebSignificantItemProps = Omit<ViewProps, 'children'> &
  PressProps & {
    uri?: string;
    /** The site's own, when left out. */
    icon?: string;
    title?: string;
    subTitle?: string;
    /** Milliseconds since the epoch. */
    latestVisitTime?: number;
    /** Without one the date shows as far as it says something. */
    latestVisitTimeFormat?: string;
    verifyLevel?: VerifiedLevel;
    /** They stand before and after what can be pressed. */
    prefix?: ReactNode;
    suffix?: ReactNode;
  };

/** A site in a list. */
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
  disabled,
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
        disabled={disabled}
        activeOpacity={activeOpacity}
        onPress={onPress}
      >
        <Favicon uri={icon || site?.logoUrl} size={32} borderRadius="8" />
        <View flex={1}>
          <View flexDirection="row" alignItems="center" gap="4">
            <Text variant="body-m" numberOfLines={1} flexShrink={1}>
              {title || 'Untitled'}
            </Text>
            <VerifiedLevelIcon verifiedLevel={verifyLevel} size={14} />
          </View>
          <Text variant="body-s" color="text-subdued" numberOfLines={1}>
            {visit ? `${subTitle} • ${visit}` : subTitle}
          </Text>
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
