/*
 * Tests the request queue against a real store: `ask` adds a request, `watch` gives a promise of
 * its answer, and the store's state tells which request is shown. The tests cover overflow,
 * repeated answers and requests that are set aside.
 */
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { ActionType } from 'kits/dapp';
import { actionQueue } from './actionQueue';

/**
 * Returns the new request's ID. The payload is a plain number by which the tests recognize the
 * request.
 */
const ask = (payload: number) =>
  actionQueue.addAction({ type: ActionType.SIGN_MESSAGE, payload, metadata: {} });

test('a full queue drops its ten oldest requests, which are answered as refused', async () => {
  const { store } = await openTestStore();
  const ids = Array.from({ length: 51 }, (_, index) => ask(index));
  const { actions, currentAction } = store.getState().actionQueue;
  // Payloads 0 to 49 fill the queue. The 51st request first drops 0 to 9 and is then appended,
  // which leaves the 41 payloads 10 to 50.
  expect(actions.map(({ payload }) => payload)).toEqual([...ids.keys()].slice(10));
  expect(currentAction).toBe(actions[0]);
  // `watch` is called only after the requests were dropped, so this also checks that a late
  // watcher still gets the answer.
  const dropped = await Promise.all(ids.slice(0, 10).map(id => actionQueue.watch(id)));
  expect(dropped.every(({ status }) => status === 'rejected')).toBe(true);

  const waiting = actionQueue.watch(ids[50] ?? '');
  actionQueue.reset();
  expect(await waiting).toEqual({ status: 'rejected' });
  expect(store.getState().actionQueue).toEqual({ actions: [], currentAction: null });
});

test('an answer reaches the request that was shown, and counts once', async () => {
  const { store } = await openTestStore();
  const [first, second] = [ask(1), ask(2)];
  const answers = Promise.all([actionQueue.watch(first), actionQueue.watch(second)]);
  const current = () => store.getState().actionQueue.currentAction;

  // With `keepInQueue`, the approved request stays at the front, and the request added next
  // doesn't displace it.
  actionQueue.approveCurrent({ id: first, result: 'yes', keepInQueue: true });
  ask(3);
  expect(current()).toMatchObject({ id: first, status: 'approved' });
  actionQueue.approveCurrent({ id: first, result: 'again' });
  expect(current()).toMatchObject({ id: first });
  // These calls all name the first request. They may remove it, but must neither touch the second
  // one, which is shown next, nor change the answer "yes".
  actionQueue.rejectCurrent({ id: first });
  actionQueue.approveCurrent({ id: first });
  actionQueue.rejectCurrent({ id: first });
  expect(current()).toMatchObject({ id: second, status: 'pending' });
  // Without an ID, the rejection applies to the request that is shown, here the second.
  actionQueue.rejectCurrent();
  expect(await answers).toEqual([{ status: 'approved', result: 'yes' }, { status: 'rejected' }]);
});

test('a request that is set aside lets the next ones be shown, and is answered by its id', async () => {
  const { store } = await openTestStore();
  const [long, next, dropped] = [ask(1), ask(2), ask(3)];
  const answers = Promise.all([long, next, dropped].map(id => actionQueue.watch(id)));
  actionQueue.setAside(long);
  expect(store.getState().actionQueue.currentAction).toMatchObject({ id: next });
  ask(4);
  actionQueue.rejectCurrent({ id: next });
  actionQueue.setAside(dropped);
  // `long` is no longer in the store's queue, yet its ID is enough to answer it. `dropped` was set
  // aside too but never answered, so the reset below refuses it.
  actionQueue.approveCurrent({ id: long, result: 'at last' });
  actionQueue.reset();
  expect(await answers).toEqual([
    { status: 'approved', result: 'at last' },
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
});
