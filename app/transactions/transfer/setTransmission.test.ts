/*
 * Checks how records of three shapes become the one asset that the send screens use. Small
 * builders fill in a valid held token, listed token or NFT, and each case changes just what its
 * rule is about. Both the returned asset and the one in the store are compared, since callers may
 * read either. The last test covers records that can't be used.
 */
import { setUsdQuotes } from 'app/core/rates/usdQuotesSlice';
import { Currencies } from 'app/core/settings/currencies';
import { setCurrency } from 'app/core/settings/settingsSlice';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { type HeldNft, setTransmission } from './setTransmission';

const CONTRACT = `0x${'ab'.repeat(20)}`;

const held = { chainId: 1, address: CONTRACT, standard: 'erc20', decimals: 6, exchange: {} };
const listed = { chainId: 1, contractAddress: CONTRACT, standard: 'erc20', decimals: 6 };
const nft = { chainId: 1, collectionAddress: CONTRACT, standard: 'erc721', itemId: '0' } as const;

/**
 * The given fields are spread last, so `{ decimals: undefined }` really removes the default of 6.
 */
const fromHoldings = (data: object) =>
  ({ pattern: 'fungible', data: { ...held, ...data } as FungibleToken }) as const;
const fromList = (price?: string) =>
  ({ pattern: 'token-info', data: { ...listed, price } as ProxyTokenInfo }) as const;
const fromNfts = (data: Partial<HeldNft>) =>
  ({ pattern: 'nft', data: { ...nft, ...data } }) as const;

test.each([
  [
    'the standard of a token decides whether it is native',
    fromHoldings({ isNative: true }),
    { isNative: false, isFungible: true },
  ],
  [
    'a token with an empty name is called unknown',
    fromHoldings({ name: '', symbol: '' }),
    { name: 'Unknown', symbol: 'UNKNOWN' },
  ],
  ['a price is in the display currency', fromList('1.5'), { exchangePrice: '3' }],
  ['an unknown price stays undefined', fromList(), { exchangePrice: undefined }],
  [
    'an NFT has the name in its metadata',
    fromNfts({ metadata: { name: 'Kite' }, totalItems: 3 }),
    { symbol: 'Kite', balance: '3', decimals: 0, isFungible: false },
  ],
  [
    'an NFT without metadata can be sent too',
    fromNfts({}),
    { name: 'Unknown', symbol: 'UNKNOWN', logoUrl: '' },
  ],
])('%s', async (_rule, source, expected) => {
  const { store } = await openTestStore();
  store.dispatch(setCurrency(Currencies.eur));
  // One dollar is two euros here, so the listed price of 1.5 has to become 3.
  store.dispatch(setUsdQuotes([{ currency: 'eur', rate: 2 }]));
  expect(await setTransmission({ action: 'send', ...source })).toMatchObject(expected);
  expect(store.getState().transfer.transmission).toMatchObject(expected);
});

test('an unusable record leaves the chosen asset unchanged', async () => {
  const { store } = await openTestStore();
  const asset = await setTransmission({ action: 'send', ...fromNfts({}) });
  // The first two fail in the schema. Without `exchange`, reading its price throws before the
  // schema runs, and that must end in `undefined` too.
  for (const wrong of [{ address: '0x1' }, { decimals: undefined }, { exchange: undefined }]) {
    expect(await setTransmission({ action: 'send', ...fromHoldings(wrong) })).toBeUndefined();
  }
  expect(store.getState().transfer.transmission).toEqual(asset);
});
