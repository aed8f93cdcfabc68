import { type Session, SessionManagerEvents } from 'kits/dapp';
import { useMemo, useSyncExternalStore } from 'react';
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

/** The session of that id, or else the one that the host has now. */
export const useSession = ({
  sessionId,
  hostname,
}: {
  sessionId?: string;
  hostname?: string;
}): Session | undefined =>
  useSyncExternalStore(subscribe, () =>
    sessionId
      ? sessionsManager.getSession(sessionId)
      : hostname
        ? sessionsManager.getSessionsByHostname(hostname)[0]
        : undefined,
  );
