/*
 * Runs `Approvals` on a real `ActionQueue` over a store in memory, whose simulated user decides
 * each action right after it is added. The list `shown` records the actions that got as far as the
 * user, so its length tells which requests were held back. Fake timers step through the pauses.
 */
import { Approvals } from './Approvals';
import { ActionQueue, ActionType, ConnectMethod, type QueuedAction } from './index';

const page = (url: string) => ({
  chainId: 2020,
  connectMethod: ConnectMethod.INJECTED,
  clientMetadata: { url },
});

/** Creates approvals whose simulated user answers each request at once, by default with a refusal. */
function open(answer: 'approveCurrent' | 'rejectCurrent' = 'rejectCurrent') {
  const shown: QueuedAction[] = [];
  let actions: QueuedAction[] = [];
  const next = () => {
    actions = actions.slice(1);
  };
  const queue = new ActionQueue({
    getActions: () => actions,
    addAction(action) {
      actions = [...actions, action];
      shown.push(action);
      // The answer comes one microtask late, so code that runs right after `ask`, such as the
      // abort in a test below, still finds the action pending.
      void Promise.resolve().then(() => queue[answer]());
    },
    approveCurrent: next,
    rejectCurrent: next,
    removeAction: next,
    reset: next,
  });
  return { approvals: new Approvals(queue), shown };
}

test.each([
  ['is refused', ActionType.SIGN_MESSAGE, 'rejectCurrent', 4001],
  ['asks to add a network', ActionType.ADD_CHAIN, 'approveCurrent', undefined],
] as const)(
  'a page that %s again and again is paused for five seconds, and other pages are not',
  async (_why, type, answer, told) => {
    jest.useFakeTimers();
    const { approvals, shown } = open(answer);
    const ask = (url: string) =>
      approvals
        .inTurn(page(url), () => approvals.ask(type, {}, page(url)))
        .catch(({ code }) => code);
    const pushy = async () => {
      for (;;) await ask('https://pushy.example');
    };
    void pushy();
    const countAfter = async (ms: number) => {
      await jest.advanceTimersByTimeAsync(ms);
      return shown.length;
    };
    // The third counted refusal in a row starts a pause, so the pushy page shows three sheets at 0
    // s and its fourth at 5 s. The other page adds one at 1 s: four in all at 4.9 s, five at 5.1
    // s.
    expect(await countAfter(1000)).toBe(3);
    expect(await ask('https://falcon.example')).toBe(told);
    expect(await countAfter(3900)).toBe(4);
    expect(await countAfter(200)).toBe(5);
    // Each further sheet starts a new pause at once, so ten more follow at 10, 15 and so on up to
    // 55 s.
    expect(await countAfter(50_000)).toBe(15);
    jest.useRealTimers();
  },
);

test('of the requests during a pause only the last is shown, and the others are rejected', async () => {
  jest.useFakeTimers();
  const { approvals, shown } = open();
  const options = page('https://falcon.example');
  const press = (message: string) =>
    approvals
      .inTurn(options, () => approvals.ask(ActionType.SIGN_MESSAGE, { message }, options))
      .catch(({ code }) => code);
  for (const message of ['1', '2', '3']) await press(message);
  // These wait for the same pause with the places 1, 2 and 3. After it, only place 3 goes on.
  const presses = ['4', '5', '6'].map(press);
  await jest.advanceTimersByTimeAsync(5000);
  expect(await Promise.all(presses)).toEqual([4001, 4001, 4001]);
  expect(shown.map(({ payload }) => payload)).toEqual(
    ['1', '2', '3', '6'].map(message => ({ message })),
  );
  jest.useRealTimers();
});

test('a page that is left and reopened while it asks is paused like one that is refused', async () => {
  jest.useFakeTimers();
  const { approvals, shown } = open();
  const restless = async () => {
    for (let visits = 0; visits < 10; visits += 1) {
      const visit = new AbortController();
      const options = { ...page('https://restless.example'), signal: visit.signal };
      await approvals
        .inTurn(options, () => {
          const question = approvals.ask(ActionType.SIGN_MESSAGE, {}, options);
          // This withdraws the action before the user's refusal arrives, so only the aborted
          // signal can count against the page.
          visit.abort();
          return question;
        })
        .catch(() => undefined);
    }
  };
  void restless();
  await jest.advanceTimersByTimeAsync(4_000);
  expect(shown).toHaveLength(3);
  jest.useRealTimers();
});

test("a request that the app itself refuses doesn't end the requests behind it", async () => {
  const { approvals, shown } = open();
  const own = page('https://own.example');
  const orders = Array.from({ length: 8 }, () =>
    approvals.order(ActionType.EXEC_CUSTOM_ACTION, {}, own),
  );
  // With `ask`, the first refusal would also end the orders that still wait for a place in the
  // queue.
  await Promise.allSettled(orders);
  expect(shown).toHaveLength(8);
});
