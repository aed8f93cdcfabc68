/*
 * Draws one row of the backup list, and the placeholder rows shown in its place during loading.
 * Both spread the same row style, so the placeholders take the height and padding of the real
 * rows. A tap passes the backup's id and the given restore mode on to the password screen; nothing
 * is fetched or decrypted here. The exported height and gap also feed the list's offset
 * calculation.
 */
import type { SharedParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { Cloud } from 'app/design-system/icons/Cloud';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { DateTimeFormat, formatDateTime } from 'app/design-system/time/formatDateTime';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ListedBackup } from 'app/wallets/backups/BackupData';

const { cloudBackupList: label, formatString } = appLabels;

/**
 * The list derives row positions from these two numbers without measuring, so each row must really
 * be this high. The third row (index 2), for example, starts at (64 + 1) * 2 = 130.
 */
export const ITEM_HEIGHT = 64;
export const ITEM_GAP = 1;

const ROW = {
  height: ITEM_HEIGHT,
  flexDirection: 'row',
  alignItems: 'center',
  gap: '12',
  px: '16',
} as const;

type CloudSyncItemProps = SharedParams['CloudSyncList'] & { backup: ListedBackup };

/** A wallet's backup. A tap opens the screen that asks for its password. */
export function CloudSyncItem({ backup, restoreMode }: CloudSyncItemProps) {
  const navigation = useNavigation();
  // The fallback replaces only an undefined name; an empty string would be shown as it is. A
  // missing `createdAt` drops the date line, but the row keeps its fixed height.
  const { name = label.unnamed, createdAt } = backup.metadata;
  const choose = () => {
    // `CloudSync` treats each mode other than 'create' as a restore, so 'verify' opens
    // `RestoreBackup` with this id.
    navigation.navigate('CloudSync', { mode: 'verify', walletId: backup.id, restoreMode });
    trackClick(TrackingCategory.Onboarding, 'Cloud - Select Item');
  };
  return (
    <StyledTouchableOpacity
      {...ROW}
      backgroundColor="surface-secondary-default"
      hitSlop={0}
      onPress={choose}
    >
      <View
        width={32}
        height={32}
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        backgroundColor="surface-highlight-subdued"
      >
        <Cloud size={20} weight="fill" color="blue-3" />
      </View>
      <View flex={1}>
        <Text variant="body-s-strong" numberOfLines={1}>
          {name}
        </Text>
        {createdAt !== undefined && (
          <Text variant="body-s" color="text-subdued" numberOfLines={1}>
            {formatString(label.addedOn, formatDateTime(createdAt, DateTimeFormat.SHORT_DATE))}
          </Text>
        )}
      </View>
    </StyledTouchableOpacity>
  );
}

/**
 * Five placeholders of 64 points, each with a margin of 1, fill 325 points.
 */
const BONE_ROWS = 5;

/** Shown while the list loads. */
export const CloudSyncItemBone = () => (
  <View accessible role="progressbar" aria-label={commonLabel.loadingWithDot}>
    <Announced content={commonLabel.loadingWithDot} />
    {Array.from({ length: BONE_ROWS }, (_, index) => (
      <View key={index} {...ROW} style={{ marginBottom: ITEM_GAP }}>
        <Shimmer initialLayout={{ width: 32, height: 32 }}>
          <Cloud size={32} weight="fill" color="icon-subdued" />
        </Shimmer>
        <View gap="6">
          <Shimmer initialLayout={{ width: 180, height: 14 }} />
          <Shimmer initialLayout={{ width: 100, height: 10 }} />
        </View>
      </View>
    ))}
  </View>
);
