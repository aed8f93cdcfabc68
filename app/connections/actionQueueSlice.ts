import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { ActionStatus, type QueuedAction } from 'kits/dapp';
import type { SiteMetadata } from './siteScanApi';

/** A site's request that waits for the user. */
export type SiteAction = QueuedAction<SiteMetadata>;

interface ActionQueueState {
  actions: SiteAction[];
  /** The first of `actions`: the request that is shown to the user. */
  currentAction: SiteAction | null;
}

const CAPACITY = 50;
/** How many of the oldest requests are dropped when the queue is full. */
const DROPPED = 10;

const initialState: ActionQueueState = { actions: [], currentAction: null };

const actionQueueSlice = createSlice({
  name: 'actionQueue',
  initialState,
  reducers: {
    addAction({ actions }, { payload }: PayloadAction<SiteAction>) {
      const kept = actions.length >= CAPACITY ? actions.slice(DROPPED) : actions;
      return toState([...kept, payload]);
    },
    approveCurrent({ actions: [current, ...others] }, { payload }: PayloadAction<Approval>) {
      if (current?.status !== ActionStatus.PENDING) return undefined;
      const approved = { ...current, status: ActionStatus.APPROVED };
      return toState(payload.keepInQueue ? [approved, ...others] : others);
    },
    rejectCurrent: ({ actions }) => toState(actions.slice(1)),
    removeAction: ({ actions }, { payload }: PayloadAction<string>) =>
      toState(actions.filter(({ id }) => id !== payload)),
    reset: () => initialState,
  },
});

interface Approval {
  keepInQueue: boolean;
}

const toState = (actions: SiteAction[]): ActionQueueState => ({
  actions,
  currentAction: actions[0] ?? null,
});

export const { addAction, approveCurrent, rejectCurrent, removeAction, reset } =
  actionQueueSlice.actions;
export const actionQueueReducer = actionQueueSlice.reducer;
