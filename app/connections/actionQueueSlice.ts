import { createSlice } from '@reduxjs/toolkit';

/** A site's request that waits for the user. */
export interface QueuedAction {
  id: string;
  type: string;
  status: string;
}

interface ActionQueueState {
  actions: QueuedAction[];
  /** The head of the list: what the user is asked about. */
  currentAction: QueuedAction | null;
}

const initialState: ActionQueueState = { actions: [], currentAction: null };

const actionQueueSlice = createSlice({ name: 'actionQueue', initialState, reducers: {} });

export const actionQueueReducer = actionQueueSlice.reducer;
