/*
 * Shows the backups found in the cloud and lets the user pick one to restore. `useBackups` owns
 * the request and its state; the screen turns that state into rows, placeholders, a failure or a
 * "no backups" message. The first load starts after the screen has opened, and pulling down or
 * pressing a retry button runs the same `load`. The restore mode from the route isn't used here,
 * only handed on to the rows.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import type { SharedParams } from 'app/core/navigation/routes';
import { Button, ScreenBox, Text, useSorrel, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { CloudX } from 'app/design-system/icons/CloudX';
import appLabels from 'app/design-system/labels/appLabels';
import { ListFailure } from 'app/design-system/list/ListFailure';
import { requestInteractions } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { RefreshControl } from 'app/platform/refreshControl';
import type { ListedBackup } from 'app/wallets/backups/BackupData';
import { cloudWallet } from 'app/wallets/backups/CloudWallet';
import {
  closeBackupError,
  showBackupError,
  toBackupMessage,
} from 'app/wallets/backups/ui/backupErrors';
import { useEffect, useState } from 'react';
import { FlatList } from 'react-native';
import { CloudSyncItem, CloudSyncItemBone, ITEM_GAP, ITEM_HEIGHT } from './CloudSyncItem';

const label = appLabels.cloudBackupList;

/** The wallets that are backed up in the user's own cloud. */
export function CloudSyncList() {
  const { restoreMode } = useRoute<RouteProp<SharedParams, 'CloudSyncList'>>().params;
  const { backups, failure, isLoading, load } = useBackups();
  return (
    <ScreenBox>
      <TopHeader />
      <Text variant="h4-strong" role="heading" mt="24">
        {label.title}
      </Text>
      <Text variant="body-m" color="text-subdued" mt="8" mb="24">
        {label.description}
      </Text>
      <FlatList
        data={backups}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <CloudSyncItem backup={item} restoreMode={restoreMode} />}
        getItemLayout={(_, index) => ({
          index,
          length: ITEM_HEIGHT,
          offset: (ITEM_HEIGHT + ITEM_GAP) * index,
        })}
        ItemSeparatorComponent={Gap}
        ListEmptyComponent={
          backups ? (
            <NoBackups onRetry={load} />
          ) : failure ? (
            <ListFailure my="24" subtitle={failure} onRetry={load} />
          ) : (
            <CloudSyncItemBone />
          )
        }
        refreshControl={
          <RefreshControl
            refreshing={isLoading && backups !== undefined}
            onRefresh={load}
            tintColor={useSorrel().colors['icon-subdued']}
          />
        }
        contentContainerStyle={{ borderRadius: 12, overflow: 'hidden' }}
      />
    </ScreenBox>
  );
}

/**
 * Loads the list. This may show the cloud's sign-in, where the user chooses the account. Listed backups stay until the
 * next response.
 */
function useBackups() {
  // Undefined means there is no answer yet, an empty array that the cloud answered with no
  // backups. The empty component relies on this difference: an empty array is truthy and gives
  // `NoBackups`, while undefined gives the failure or the placeholders.
  const [backups, setBackups] = useState<ListedBackup[]>();
  const [failure, setFailure] = useState<string>();
  const [isLoading, setLoading] = useState(false);
  const runAlone = useOneAtATime();
  // One run of `load` keeps the value it started with, although the state changes meanwhile. So
  // the clearing before the request and the choice between toast and inline failure after it
  // agree.
  const hasRows = backups !== undefined && backups.length > 0;
  const load = useLatestHandler(
    () =>
      void runAlone(async () => {
        setLoading(true);
        setFailure(undefined);
        closeBackupError();
        // Going back to undefined makes a retry from the empty or failed state show the
        // placeholders again. With rows present, they stay, and the refresh spinner shows the
        // progress instead.
        if (!hasRows) setBackups(undefined);
        try {
          setBackups(await cloudWallet.list());
        } catch (error) {
          Log.error('CloudSyncList', error);
          // A toast, because the list shows `failure` only while it is empty.
          if (hasRows) showBackupError(error, label.failed);
          else setFailure(toBackupMessage(error, label.failed));
        }
        // Reached after success and failure alike, because the catch block doesn't rethrow.
        // Otherwise the spinner would keep turning over the old rows.
        setLoading(false);
      }),
  );
  useEffect(() => {
    // The flag is read when the postponed callback runs, not when it is requested. If the user has
    // left by then, no load starts, and so no sign-in appears over another screen. A load that is
    // already running isn't stopped by it.
    let isHere = true;
    requestInteractions(() => isHere && load());
    return () => {
      isHere = false;
    };
  }, [load]);
  return { backups, failure, isLoading, load };
}

/**
 * `getItemLayout` counts this height between rows. A different height here would shift each row
 * after the first away from its computed offset.
 */
const Gap = () => <View height={ITEM_GAP} />;

/**
 * Stands for a successful but empty answer, not for a failure. The title and advice are also
 * announced as one sentence, and the button loads the list again.
 */
function NoBackups({ onRetry }: { onRetry: () => void }) {
  const { title, description } = appLabels.manageWallet.methodSheet.cloud.unavailable;
  // iCloud may need a long time to list existing backups.
  const advice = device.isIOS ? `${description}. ${label.maybeLater}` : description;
  return (
    <View
      alignItems="center"
      px="16"
      py="32"
      borderRadius="12"
      backgroundColor="surface-secondary-default"
    >
      <CloudX size={32} weight="fill" color="icon-subdued" />
      <View role="status">
        <Announced content={`${title}. ${advice}`} />
        <Text variant="body-m-strong" textAlign="center" mt="12">
          {title}
        </Text>
        <Text variant="body-s" color="text-subdued" textAlign="center" mt="4">
          {advice}
        </Text>
      </View>
      <Button variant="subtle" size="small" mt="16" onPress={onRetry}>
        {appLabels.failure.tryAgain}
      </Button>
    </View>
  );
}
