/** @jest-environment node */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { CHAIN_CONFIGS } from 'app/chains/defaultChainConfigs';
import { Sig } from 'app/chains/Sig';
import { setCurrentConfigId, upsertChainConfigs } from 'app/chains/state/chainConfigsSlice';
import { setCustomRPCEnabled } from 'app/chains/state/devSettingsSlice';
import { openTestStore } from 'app/shell/store/openTestStore';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { walletModule } from 'app/wallets/walletModule';
import { ALICE, MNEMONIC } from '../../../../../sandbox/chains/worldMap.ts';
import { provideSandbox } from '../../../../../sandbox/startSandboxForApp.ts';
import { reloadDexBalance, selectDexBalance } from './balances';
import { dexActions, Field } from './dexSlice';
import { prefetchTokenList } from './prefetchTokenList';
import { reloadDexQuotes, selectQuotesError } from './quotes';
import { selectDexToken } from './selectDexToken';
import { swapCurrentQuote } from './swapCurrentQuote';

const FUSD = '0x2020000000000000000000000000000000000001';
const KESTREL = CHAIN_CONFIGS.get(2020) as ChainConfig;
const FORK = {
  ...KESTREL,
  displayName: 'My Fork',
  rpcUrl: KESTREL.rpcUrl.replace('2020', '4711'),
  isCustom: true,
};

const sandbox = provideSandbox();
let store: Awaited<ReturnType<typeof openTestStore>>['store'];

beforeAll(async () => {
  ({ store } = await openTestStore());
  await walletModule.unlock('123456');
  await walletModule.addSeedWallet(MNEMONIC);
  store.dispatch(
    setCurrentAccount({
      address: ALICE.toLowerCase(),
      index: 0,
      type: 'seed_phrase',
      walletId: 'w',
      hdPath: '',
      nickname: '',
    }),
  );
});

const countSent = (chainId: number) =>
  sandbox.rpc(chainId, 'eth_getTransactionCount', ALICE, 'latest');

test('on a fork of a known chain nothing is swapped, also for prices from before', async () => {
  const { dispatch, getState } = store;
  const coin = Sig.craft(2020, NativeTokenAddress);
  await prefetchTokenList(2020);
  dispatch(dexActions.selectToken({ field: Field.TokenIn, tokenId: coin }));
  dispatch(dexActions.selectToken({ field: Field.TokenOut, tokenId: Sig.craft(2020, FUSD) }));
  dispatch(dexActions.setAmount({ field: Field.TokenIn, amount: '10' }));
  dispatch(dexActions.setTypingAmount({ field: Field.TokenIn, amount: '10' }));
  await expect(dispatch(reloadDexQuotes())).resolves.toBe(true);

  await sandbox.rpc(4711, 'anvil_setChainId', 2020);
  await sandbox.rpc(4711, 'anvil_setBalance', ALICE, '0x7');
  dispatch(upsertChainConfigs([FORK]));
  dispatch(setCustomRPCEnabled(true));
  dispatch(setCurrentConfigId(FORK.rpcUrl));
  await dispatch(swapCurrentQuote());
  expect([await countSent(2020), await countSent(4711)]).toEqual(['0x0', '0x0']);

  await expect(dispatch(reloadDexQuotes())).resolves.toBe(false);
  expect(JSON.stringify(selectQuotesError(getState()))).toContain('ROUTE_NOT_FOUND');
  await dispatch(reloadDexBalance());
  const { currency } = selectDexToken(getState(), coin) ?? {};
  expect(selectDexBalance(getState(), currency)?.quotient).toBe(7n);
});
