import { ChainUnavailableError, UnservedError } from './ChainUnavailableError';
import { type ChainNode, fetchFromNode } from './fetchFromNode';

const { fetch } = globalThis;
let asked: { method: string; id: number }[][];
let node: ChainNode;

beforeEach(() => {
  jest.useFakeTimers();
  asked = [];
  node = { chainId: 1, rpcUrl: 'https://node.example', headers: {}, limitMs: 15_000 };
});
afterEach(() => {
  jest.useRealTimers();
  globalThis.fetch = fetch;
});

type Asked = (typeof asked)[number];

/** Simulates a node that responds with `reply`. A body that isn't text is sent as JSON. */
function answer(reply: (questions: Asked) => [status: number, body: unknown]): void {
  globalThis.fetch = (async (_url: string, { body }: { body: string }) => {
    const questions: Asked = [JSON.parse(body)].flat();
    asked.push(questions);
    const [status, told] = reply(questions);
    return new Response(typeof told === 'string' ? told : JSON.stringify(told), { status });
  }) as typeof fetch;
}

async function fetchAll(...methods: string[]) {
  const answers = fetchFromNode(
    node,
    methods.map((method, id) => ({ id, method })),
  );
  await jest.advanceTimersByTimeAsync(4000);
  return answers;
}

const SEND = 'eth_sendRawTransaction';
const CALL = 'eth_call';
const fail = (code: number, message: string, data?: string) => ({
  id: 0,
  error: { code, message, data },
});

test.each<[string, method: string, status: number, body: unknown, outcome: string]>([
  [
    'a revert whose reason sounds like a busy node',
    CALL,
    200,
    fail(3, 'execution reverted: rate limit'),
    'refused',
  ],
  [
    "a revert that is named only in the error's data",
    CALL,
    200,
    fail(-32015, 'VM execution error.', 'Reverted 0x'),
    'refused',
  ],
  ['an unknown error', CALL, 200, fail(-32000, 'the moon is full'), 'refused'],
  ['an unknown error with the status 500', CALL, 500, fail(-32000, 'the moon is full'), 'silent'],
  [
    "a method that a proxy doesn't allow",
    'eth_simulateV1',
    403,
    fail(-32601, 'rpc method is not whitelisted'),
    'unserved',
  ],
  [
    'a simulation that exceeds a limit',
    'eth_simulateV1',
    200,
    fail(-32005, 'limit exceeded'),
    'refused',
  ],
  [
    'an unsupported method with the status 400',
    'eth_simulateV1',
    400,
    fail(-32600, 'Unsupported method: eth_simulateV1'),
    'unserved',
  ],
  [
    "parameters that the node doesn't support",
    CALL,
    200,
    fail(-32602, 'too many arguments'),
    'unserved',
  ],
  ['a web page with the status 404', 'eth_simulateV1', 404, '<html>Not found</html>', 'unserved'],
  ['a request limit', CALL, 200, fail(-32007, '50/second request limit reached'), 'busy'],
  ["a block that the node doesn't know yet", CALL, 200, fail(-32000, 'header not found'), 'busy'],
  ['an unknown error with the status 408', CALL, 408, fail(30, 'the moon is full'), 'busy'],
  [
    'a timeout that only the message names',
    CALL,
    200,
    fail(30, 'Request timeout on the free tier'),
    'busy',
  ],
  ['a simulation that timed out', 'eth_simulateV1', 408, '', 'silent'],
  ['an unknown error with the status 429', CALL, 429, fail(-32000, 'the moon is full'), 'busy'],
  ['plain text with the status 429', CALL, 429, 'error code: 1015', 'busy'],
  ['plain text with the status 429 for a payment', SEND, 429, 'error code: 1015', 'silent'],
  [
    'a payment that met a request limit',
    SEND,
    200,
    fail(-32000, '429 Too Many Requests: {}'),
    'silent',
  ],
  [
    "a payment whose node can't reach its sequencer",
    SEND,
    200,
    fail(-32000, 'connection refused'),
    'silent',
  ],
  ['a payment that timed out', SEND, 408, fail(30, 'Request timeout on the free tier'), 'silent'],
  ['a response that can’t be parsed', CALL, 200, { error: { code: { toString: 1 } } }, 'silent'],
  ['a payment behind a login page', SEND, 403, '<html>Welcome to our hotel</html>', 'silent'],
  ['a payment to a node that accepts none', SEND, 403, fail(-32601, 'No such method'), 'unserved'],
  [
    'a payment that was refused with a code for request limits',
    SEND,
    200,
    fail(-32005, 'Transaction gas limit exceeds block gas limit'),
    'refused',
  ],
  [
    'a payment that was refused with the status 500',
    SEND,
    500,
    fail(-32010, 'transaction underpriced'),
    'refused',
  ],
  ['an invalid payment', SEND, 200, fail(-32602, 'invalid sender'), 'refused'],
  ['an unknown error with the status 401', CALL, 401, fail(-32000, 'the moon is full'), 'silent'],
  [
    'a missing API key',
    CALL,
    200,
    { id: null, error: { code: -32000, message: 'Unauthorized: You must authenticate' } },
    'silent',
  ],
])('classifies %s', async (_what, method, status, body, outcome) => {
  answer(() => [status, body]);
  const [told] = await fetchAll(method);
  const error = told && 'error' in told ? told.error : undefined;
  const isUnavailable = error instanceof ChainUnavailableError;
  const isRepeated = asked.length > 1;
  expect({
    refused: error !== undefined && !isUnavailable,
    unserved: error instanceof UnservedError,
    busy: isUnavailable && isRepeated,
    silent: isUnavailable && !(error instanceof UnservedError) && !isRepeated,
  }).toEqual({ refused: false, unserved: false, busy: false, silent: false, [outcome]: true });
});

const answerAll = (questions: Asked) => questions.map(({ id }) => ({ id, result: `${id}` }));
const refuseAll = (questions: Asked, message: string) =>
  questions.map(({ id }) => ({ id, error: { code: 31, message } }));

test.each<[string, status: number, refuse: (questions: Asked) => unknown]>([
  ['plain text', 400, () => 'batch requests are disabled'],
  ['one error for all', 200, () => ({ id: null, error: { code: -32600, message: 'Invalid' } })],
  ['one error in the list', 200, ([first]) => [{ id: first?.id, error: { message: 'too large' } }]],
  ['an error for each request', 500, all => refuseAll(all, 'Batch of more than 3 requests')],
  ['an empty response', 413, () => ''],
])(
  'a node that refuses large batches with %s gets smaller ones from then on',
  async (_what, status, refuse) => {
    answer(all => (all.length > 3 ? [status, refuse(all)] : [200, answerAll(all)]));
    const methods = Array.from({ length: 9 }, () => CALL);
    const results = methods.map((_, id) => ({ id, result: `${id}` }));
    await expect(fetchAll(...methods)).resolves.toEqual(results);
    asked = [];
    await expect(fetchAll(...methods)).resolves.toEqual(results);
    expect(asked.map(({ length }) => length)).toEqual([3, 3, 3]);
  },
);

test.each<[string, reply: (questions: Asked) => unknown, results: (string | undefined)[]]>([
  [
    'a list in another order, with IDs as text',
    all =>
      answerAll(all)
        .map(told => ({ ...told, id: told.result }))
        .reverse(),
    ['0', '1'],
  ],
  ['a list without ids', all => answerAll(all).map(({ result }) => ({ result })), ['0', '1']],
  ['a single response instead of a list', all => answerAll(all)[0], [undefined, undefined]],
])('each request gets its own result, or none, from %s', async (_what, reply, results) => {
  answer(all => [200, reply(all)]);
  const answers = await fetchAll(CALL, CALL);
  expect(answers.map(told => ('result' in told ? told.result : undefined))).toEqual(results);
});

test.each([
  ['is too busy', 429, [2]],
  ['refuses even single requests', -32601, [2, 1, 1]],
])('a node that %s still gets whole batches later', async (_what, code, sizes) => {
  answer(() => [200, { id: null, error: { code } }]);
  await fetchAll(CALL, CALL);
  asked = [];
  await fetchAll(CALL, CALL);
  expect(asked.map(({ length }) => length)).toEqual(sizes);
});

test("a single request that is too large doesn't limit later batches", async () => {
  answer(all => (all.some(({ method }) => method === 'large') ? [413, ''] : [200, answerAll(all)]));
  expect(await fetchAll('large', CALL)).toMatchObject([{}, { result: '1' }]);
  asked = [];
  await fetchAll(CALL, CALL);
  expect(asked).toHaveLength(1);
});

test.each([
  [CALL, 2],
  [SEND, 1],
])('if the connection is closed, %s is sent at most %d times', async (method, times) => {
  answer(all => {
    if (asked.length === 1) throw new TypeError('Network request failed');
    return [200, answerAll(all)[0]];
  });
  const [told] = await fetchAll(method);
  expect([asked.length, told && 'result' in told]).toEqual([times, times === 2]);
});

test('only requests that met a busy node are repeated, but no transactions or logs', async () => {
  answer(all => [
    200,
    all.map(({ id, method }) =>
      method === 'eth_chainId' ? { id, result: '0x1' } : { id, error: { code: 429 } },
    ),
  ]);
  const methods = ['eth_chainId', CALL, SEND, 'eth_getLogs'];
  await fetchAll(...methods);
  expect(asked.map(all => all.map(({ method }) => method))).toEqual([
    ['eth_chainId', CALL, SEND, 'eth_getLogs'],
    ...Array.from({ length: 4 }, () => [CALL]),
  ]);
  // After it stayed busy through all retries, the node gets none.
  asked = [];
  await fetchAll(...methods);
  expect(asked).toHaveLength(1);
});
