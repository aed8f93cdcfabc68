import { sessionsManager } from 'app/connections/sessionsManager';
import { useAllSessions } from 'app/connections/ui/useSession';
import { setAppLoading } from 'app/core/app/appSlice';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox } from 'app/design-system';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import appLabels from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import type { Session } from 'kits/dapp';
import { useEffect } from 'react';
import { FlatList } from 'react-native';
import { SessionItem } from './SessionItem';

const label = appLabels.connectedDApps;

/** The connected dApps. The screen closes when the last one is disconnected. */
export function DAppSessions() {
  const navigation = useCompositedMainNavigation();
  const sessions = useAllSessions();
  const isEmpty = sessions.length === 0;
  useEffect(() => {
    if (isEmpty) navigation.goBack();
  }, [isEmpty, navigation]);
  const disconnect = useDisconnect();
  const ending = sessions.filter(({ isWhitelisted }) => !isWhitelisted);

  const askForOne = (session: Session) =>
    ask(label.ask.one, () => {
      trackClick(TrackingCategory.Settings, 'Disconnect dApp', { dApp: session.id });
      void disconnect([session]);
    });
  const askForAll = () =>
    ask(label.ask.all, () => {
      trackClick(TrackingCategory.Settings, 'Disconnect all dApps');
      void disconnect(ending);
    });
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <HeaderBar title={label.title} />
      <FlatList
        data={sessions}
        keyExtractor={({ id }) => id}
        contentContainerStyle={{ gap: 10, padding: 20 }}
        renderItem={({ item }) => (
          <SessionItem
            session={item}
            onDisconnect={item.isWhitelisted ? undefined : () => askForOne(item)}
          />
        )}
      />
      {ending.length > 0 && (
        <Button variant="plain-critical" mx="20" my="8" onPress={askForAll}>
          {label.disconnectAll}
        </Button>
      )}
    </ScreenBox>
  );
}

function ask(message: string, onYes: () => void): void {
  const { title, no, yes } = label.ask;
  alert({
    title,
    message,
    buttons: [
      { text: no, style: 'cancel' },
      { text: yes, style: 'destructive', onPress: onYes },
    ],
  });
}

/** Disconnects dApps. If one fails, the others are disconnected nevertheless. */
function useDisconnect() {
  const dispatch = useAppDispatch();
  return async (sessions: Session[]): Promise<void> => {
    dispatch(setAppLoading(true));
    const ends = await Promise.allSettled(
      sessions.map(({ id }) => sessionsManager.deleteSession(id)),
    );
    dispatch(setAppLoading(false));
    const failed = ends.filter(({ status }) => status === 'rejected');
    if (failed.length === 0) return;
    Log.error('Disconnecting failed', failed);
    Toast.arise({ content: label.failed, intent: 'danger' });
  };
}
