/*
 * Keeps records by their ID under `enrolled`, where three actions add, change and remove them, and
 * empties the list when the wallet is reset.
 */
import { createEntityAdapter, createSlice } from '@reduxjs/toolkit';
import { walletReset } from 'app/core/store/walletEvents';

const playbooks = createEntityAdapter<{ id: string }>();

const playbookSlice = createSlice({
  name: 'playbook',
  initialState: { enrolled: playbooks.getInitialState() },
  reducers: {
    addPlaybook(state, action: { payload: { id: string } }) {
      // If the ID is taken, `addOne` keeps the old record and ignores the new one. Changes need
      // `updatePlaybook`, which in turn does nothing for an unknown ID.
      playbooks.addOne(state.enrolled, action.payload);
    },
    updatePlaybook(state, action: { payload: { id: string; changes: object } }) {
      playbooks.updateOne(state.enrolled, action.payload);
    },
    removePlaybook(state, action: { payload: string }) {
      playbooks.removeOne(state.enrolled, action.payload);
    },
  },
  extraReducers: builder =>
    builder.addCase(walletReset, state => {
      playbooks.removeAll(state.enrolled);
    }),
});

/** Pass `state.playbook.enrolled` to these. */
export const playbookSelectors = playbooks.getSelectors();
export const playbookAction = playbookSlice.actions;
export const playbookReducer = playbookSlice.reducer;
