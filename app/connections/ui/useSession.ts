import { type Session, type SessionChange, SessionManagerEvents } from 'kits/dapp';
import { useEffect, useEffectEvent, useMemo, useSyncExternalStore } from 'react';
import { sessionsManager } from '../sessionsManager';

const subscribe = (onChange: () => void): (() => void) => {
  const events = Object.values(SessionManagerEvents);
  for (const event of events) sessionsManager.on(event, onChange);
  return () => {
    for (const event of events) sessionsManager.off(event, onChange);
  };
};

/** The connected dApps, the newest first. */
export function useAllSessions(): Session[] {
  const key = useSyncExternalStore(subscribe, () => sessionsManager.version);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the sessions are others once the number is.
  return useMemo(() => sessionsManager.getAllSessions({ sort: { createdAt: 'desc' } }), [key]);
}

interface Followed {
  sessionId?: string;
  hostname?: string;
}

/** For whoever has to pass each change on. Who only shows the session does without. */
interface SessionCallbacks {
  onSessionAdded?: (session: Session) => void;
  onSessionUpdated?: (changes: SessionChange['updatePayload']) => void;
  /** Also when all sessions end, whether or not this one was there. */
  onSessionDeleted?: () => void;
}

/** The session of that id, or else the one that the host has now. */
export function useSession({
  callbacks = {},
  ...followed
}: Followed & { callbacks?: SessionCallbacks }): Session | undefined {
  useSessionEvents(followed, callbacks);
  return useSyncExternalStore(subscribe, () => findSession(followed));
}

function findSession({ sessionId, hostname }: Followed): Session | undefined {
  if (sessionId) return sessionsManager.getSession(sessionId);
  return hostname ? sessionsManager.getSessionsByHostname(hostname)[0] : undefined;
}

function useSessionEvents({ sessionId, hostname }: Followed, callbacks: SessionCallbacks): void {
  const tell = useEffectEvent((told: (callbacks: SessionCallbacks) => void) => told(callbacks));
  useEffect(() => {
    const find = () => findSession({ sessionId, hostname });
    let followed = find();
    // The stored sessions may come later than whoever follows one of them.
    const lookAgain = () => {
      followed ??= find();
    };
    sessionsManager.init().then(lookAgain, lookAgain);
    const onAdded = (session: Session) => {
      followed = find();
      if (followed === session) tell(({ onSessionAdded }) => onSessionAdded?.(session));
    };
    const onUpdated = ({ sessionId: id, updatePayload }: SessionChange) => {
      if (id === followed?.id) tell(({ onSessionUpdated }) => onSessionUpdated?.(updatePayload));
    };
    const onDeleted = ({ id }: Session) => {
      if (id !== followed?.id) return;
      followed = find();
      tell(({ onSessionDeleted }) => onSessionDeleted?.());
    };
    const onAllDeleted = () => {
      followed = undefined;
      tell(({ onSessionDeleted }) => onSessionDeleted?.());
    };
    sessionsManager.on('addSession', onAdded);
    sessionsManager.on('updateSession', onUpdated);
    sessionsManager.on('deleteSession', onDeleted);
    sessionsManager.on('deleteAll', onAllDeleted);
    return () => {
      sessionsManager.off('addSession', onAdded);
      sessionsManager.off('updateSession', onUpdated);
      sessionsManager.off('deleteSession', onDeleted);
      sessionsManager.off('deleteAll', onAllDeleted);
    };
  }, [sessionId, hostname]);
}
