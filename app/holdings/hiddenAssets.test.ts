/** @jest-environment node */
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { Sig } from 'app/chains/Sig';
import { updateOfferedChains } from 'app/chains/state/chainThunks';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { setIgnoreCollection, setIgnoreToken } from './portfolioSlice';

const TOKEN = `0x${'ab'.repeat(20)}`;

test('hidden assets stay hidden when the server changes the URL of their network', async () => {
  const { store } = await openTestStore();
  const known = DEFAULT_KESTREL_CHAIN_CONFIG;
  const mark = { account: 'alice', sigId: Sig.craftOn(known, TOKEN), nextState: true };
  // This ID starts with the network's URL too, but it must survive unchanged. Replacing the URL at
  // the start of every ID would rename it.
  const neighbour = { ...mark, sigId: `${known.rpcUrl}_b_${TOKEN}` };
  store.dispatch(setIgnoreToken(mark));
  store.dispatch(setIgnoreToken(neighbour));
  store.dispatch(setIgnoreCollection(mark));
  const moved = { ...known, rpcUrl: 'https://node.example/rpc' };
  // The same network arrives with another URL, which is part of the IDs that `craftOn` makes. A
  // mark left under the old ID would no longer match its token.
  store.dispatch(updateOfferedChains([moved]));
  const { ignoreTokens, ignoreCollections } = store.getState().portfolio;
  const hidden = { [Sig.craftOn(moved, TOKEN)]: true };
  // `toEqual` also proves that no mark remains under the old ID.
  expect(ignoreTokens.alice).toEqual({ ...hidden, [neighbour.sigId]: true });
  expect(ignoreCollections.alice).toEqual(hidden);
});
