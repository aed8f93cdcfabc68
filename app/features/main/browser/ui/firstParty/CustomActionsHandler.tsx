/*
 * Takes the current action from the queue, runs the service for its type and answers the queue
 * with an approval or a rejection. The component renders nothing and only triggers `serve`.
 */
import { actionQueue } from 'app/connections/actionQueue';
import { useAppSelector } from 'app/core/store/hooks';
import { ActionType, type FirstPartyActionType, type QueuedAction } from 'kits/dapp';
import { useEffect } from 'react';
import { execCustomAction, getCustomData, isSignIn } from '../../state/firstParty/customActions';
import { openCustomScreen } from '../../state/firstParty/openCustomScreen';

interface Outcome {
  isDone: boolean;
  /**
   * Sent back with an approval only. A rejection carries just the ID.
   */
  result?: unknown;
}

type Service = (payload: unknown) => Promise<Outcome>;

/**
 * The optional keys allow a lookup with any action type, while `satisfies` makes the compiler
 * demand a service for each first-party type.
 */
const SERVICES: { [Type in ActionType]?: Service } = {
  [ActionType.CUSTOM]: async payload => ({ isDone: openCustomScreen(payload) }),
  [ActionType.GET_CUSTOM_DATA]: async payload => ({
    isDone: true,
    result: await getCustomData(payload),
  }),
  [ActionType.EXEC_CUSTOM_ACTION]: async payload => ({ isDone: await execCustomAction(payload) }),
} satisfies Record<FirstPartyActionType, Service>;

/**
 * Lives outside the component, so an action isn't run again after a remount.
 */
const started = new Set<string>();

/** Serves the requests of Kestrel's own pages, each one once, while the wallet is unlocked. */
export function CustomActionsHandler() {
  const action = useAppSelector(state => state.actionQueue.currentAction);
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  useEffect(() => {
    if (isUnlocked && action && !started.has(action.id)) void serve(action);
  }, [action, isUnlocked]);
  return null;
}

async function serve({ id, type, payload }: QueuedAction): Promise<void> {
  const service = SERVICES[type];
  if (!service) return;
  // Marked before the first `await`, because locking and unlocking the wallet reruns the effect
  // while the service may still be busy.
  started.add(id);
  // A sign-in may take minutes, and the user may return without having finished it. Other requests mustn't wait for it.
  if (type === ActionType.GET_CUSTOM_DATA && isSignIn(payload)) actionQueue.setAside(id);
  try {
    // The answer names its `id`, since another action may be the current one by the time a sign-in
    // ends.
    const { isDone, result } = await service(payload);
    if (isDone) actionQueue.approveCurrent({ id, result });
    else actionQueue.rejectCurrent({ id });
  } catch (error) {
    Log.error('handleCustomAction', error);
    actionQueue.rejectCurrent({ id });
  }
}
