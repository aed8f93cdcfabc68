/*
 * Tests that a `ChainProvider` whose import has failed loads normally at the next request.
 */
import { ChainProvider } from './ChainProvider';

/**
 * Jest lets a mock factory use outer variables only if their names begin with `mock`.
 */
let mockIsOffline = true;
jest.mock('./NodeProvider', () => {
  if (mockIsOffline) throw new Error('offline');
  return { NodeProvider: class {} };
});

test('a failed import of ethers is repeated with the next request', async () => {
  const provider = new ChainProvider({
    chainId: 2020,
    rpcUrl: 'https://node.example',
    headers: {},
    limitMs: 1000,
  });
  await expect(provider.load()).rejects.toThrow('offline');
  mockIsOffline = false;
  await expect(provider.load()).resolves.toBeDefined();
});
