/** @jest-environment node */
import { ProviderManager } from 'kits/chains';
import { ALICE, BOB, CHAIN_PLANS, MALLORY } from '../../sandbox/chains/worldMap.ts';
import { createSandboxClient, type SandboxClient } from '../../sandbox/client.ts';
import { type Sandbox, startSandbox } from '../../sandbox/startSandbox.ts';
import { KnsClient } from './KnsClient';
import { isKnsName, safeNormalizeName } from './knsName';

let sandbox: Sandbox;
let client: SandboxClient;
let names: KnsClient;

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address is known only from `sandbox.url`.
  sandbox = await startSandbox({ port: 0 });
  client = createSandboxClient(sandbox.url);
  const rpcUrl = `${sandbox.url}/chains/2020/rpc`;
  const provider = new ProviderManager({ chainConfigs: [] }).getProviderOf({
    chainId: 2020,
    rpcUrl,
  });
  const resolver = CHAIN_PLANS.find(({ id }) => id === 2020)?.names?.address ?? '';
  // The provider is the same whatever chain is asked for, so the tests pass 2020 throughout.
  names = new KnsClient({ resolver, getProvider: () => provider });
  // The phones' engine lacks it. Removed only now, because the sandbox needs it to start.
  Object.defineProperty(Array, Symbol.species, { get: () => undefined });
});
afterAll(() => sandbox.stop());

test('resolves a registered name, and returns no address for an unknown one', async () => {
  await expect(names.getAddress('savings.kel', 2020)).resolves.toBe(ALICE);
  // The emoji keeps this name off the short path for plain names, so it goes through
  // `ens_beautify`, here without `Symbol.species`.
  await expect(names.getAddress('🦅.kel', 2020)).resolves.toBe(BOB);
  await expect(names.getAddress('nobody.kel', 2020)).resolves.toBeNull();
  await expect(
    names.multicallGetAddresses(['savings.kel', 'nobody.kel', 'bob.kel'], 2020),
  ).resolves.toEqual({ 'savings.kel': ALICE, 'nobody.kel': '', 'bob.kel': BOB });
});

test('ignores a claimed name that resolves to another address', async () => {
  // Each address starts with an empty text, and only a claim that resolves back replaces it.
  // Mallory therefore stays in the result instead of missing from it.
  await expect(names.multicallGetNames([ALICE, MALLORY], 2020)).resolves.toEqual({
    [ALICE]: 'alice.kel',
    [MALLORY]: '',
  });
});

test('a hundred simultaneous lookups take two requests', async () => {
  // Requests are counted from here on, which leaves out those of earlier tests.
  const mark = await client.mark();
  // All calls start before the 10 ms of gathering end, so they join one batch: one request reads
  // the claimed names, the other resolves them back. Even positions ask for Bob, hence "bob.kel"
  // first.
  const found = await Promise.all(
    Array.from({ length: 100 }, (_, index) => names.getName(index % 2 ? ALICE : BOB, 2020)),
  );
  expect(found.slice(0, 2)).toEqual(['bob.kel', 'alice.kel']);
  await expect(client.requestsSince(mark)).resolves.toHaveLength(2);
});

test('rejects if the chain fails, instead of returning no name', async () => {
  // Hits the first request, which reads the claimed name. The batch has left the map by then, so a
  // later call starts a new one instead of getting the same failure.
  await client.addFault('/chains/2020/', { status: 500, times: 1 });
  await expect(names.getName(ALICE, 2020)).rejects.toThrow('Chain 2020 refused with status 500');
});

test.each([
  ['in capitals', 'ALICE.KEL', true],
  ['with an emoji and a Greek letter', 'Ξ✈.kel', true],
  ['that is a subdomain', 'pay.alice.kel', false],
  ['that repeats the ending', 'alice.kel.kel', false],
  ['of another service', 'alice.eth', false],
  ['without a label', '.kel', false],
  ['without a dot', 'kel', false],
  ['with a space inside', 'al ice.kel', false],
  ['that looks like Punycode', 'xn--alice.kel', false],
  ['with an underscore inside', 'al_ice.kel', false],
])('validates a name %s', (_what, text, isName) => {
  expect(isKnsName(text)).toBe(isName);
  // Holds for every row, because normalising is separate from validating: "pay.alice.kel"
  // normalises well though it doesn't count as a name. Texts that can't be normalised come back
  // unchanged, and those here are already in lower case.
  expect(safeNormalizeName(text)).toBe(text.toLowerCase());
});
