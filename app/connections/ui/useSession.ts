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
  // biome-ignore lint/correctness/useExhaustiveDependencies: `version` changes with each event of `sessionsManager`.
  return useMemo(() => sessionsManager.getAllSessions({ sort: { createdAt: 'desc' } }), [key]);
}

interface Followed {
  sessionId?: string;
  hostname?: string;
}

/**
 * For callers that must react to each change, such as to inform a page. A component that only shows the session needs
 * no callbacks.
 */
interface SessionCallbacks {
  onSessionAdded?: (session: Session) => void;
  onSessionUpdated?: (changes: SessionChange['updatePayload']) => void;
  /** Also called when all sessions are deleted, even if this one didn't exist. */
  onSessionDeleted?: () => void;
}

/** The session with this id or, if no id is given, the host's session. */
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
    // The stored sessions may be loaded after this effect has run.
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
