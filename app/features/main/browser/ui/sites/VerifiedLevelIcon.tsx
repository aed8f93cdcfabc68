/*
 * Maps a site's verification level to a coloured seal with a label for screen readers. The table
 * decides which levels have a badge, and the component renders nothing for the others.
 */
import { VerifiedLevel } from 'app/core/api/verifiedLevel';
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { SealCheck } from 'app/design-system/icons/SealCheck';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';

/**
 * A partial map: a level without an entry simply has no badge, so a new level needs one here to
 * become visible.
 */
const BADGES: { [Level in VerifiedLevel]?: { label: string; color: ColorKey } } = {
  [VerifiedLevel.Brindle]: { label: 'Official site', color: 'icon-blue-default' },
  [VerifiedLevel.Partner]: { label: 'Partner', color: 'icon-success' },
};

type VerifiedLevelIconProps = Omit<ViewProps, 'children'> & {
  verifiedLevel?: VerifiedLevel;
  /** Adds a border, for a badge that lies on an image. */
  hasBorder?: boolean;
  /**
   * The outer size, border included. With a border, the seal shrinks by 3: a size of 16 draws a
   * seal of 13 and leaves a ring of 1.5 around it.
   */
  size?: number;
};

/** The badge of first-party sites and of partners' sites. Other sites have none. */
export function VerifiedLevelIcon({
  verifiedLevel,
  hasBorder = false,
  size = 16,
  ...props
}: VerifiedLevelIconProps) {
  const badge = verifiedLevel && BADGES[verifiedLevel];
  if (!badge) return null;
  return (
    <View
      role="img"
      aria-label={badge.label}
      width={size}
      height={size}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      backgroundColor={hasBorder ? 'background-default' : undefined}
      {...props}
    >
      <SealCheck size={hasBorder ? size - 3 : size} weight="fill" color={badge.color} />
    </View>
  );
}
