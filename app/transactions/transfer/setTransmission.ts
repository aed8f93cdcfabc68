/*
 * Turns a held token, a listed token or an NFT into a single validated asset and puts it into the
 * state of a send or of a request. `toInput` only renames and derives fields; the schema then
 * checks them and fills in defaults. The store changes after both have succeeded, so a bad record
 * can't replace a good asset.
 */
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { store } from 'app/core/store/access';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import type { ProxyTokenInfo } from 'app/holdings/tokensApi';
import { BigNumber } from 'bignumber.js';
import type { z } from 'zod';
import { setReceiveTransmission } from '../receiveSlice';
import { $transmission, type Transmission } from './Transmission';
import { setSendTransmission } from './transferSlice';

/** An NFT that the account holds. */
export interface HeldNft {
  chainId: number;
  collectionAddress: string;
  itemId: string;
  standard: 'erc721' | 'erc1155';
  /** How many copies of it the account holds. */
  totalItems?: number;
  metadata?: { name?: string; image?: string };
}

type Source =
  | { pattern: 'fungible'; data: FungibleToken }
  | { pattern: 'token-info'; data: ProxyTokenInfo }
  | { pattern: 'nft'; data: HeldNft };

const actions = { send: setSendTransmission, receive: setReceiveTransmission };

/**
 * Sets the asset that the user sends or requests. If the record is unusable, it returns `undefined` and the previous
 * asset stays. The caller must show an error then.
 */
export async function setTransmission({
  action,
  ...source
}: Source & { action: keyof typeof actions }): Promise<Transmission | undefined> {
  // The conversion is inside the `try` as well, because it can throw before the schema sees the
  // record.
  try {
    const transmission = $transmission.parse(toInput(source));
    store.dispatch(actions[action](transmission));
    return transmission;
  } catch (error) {
    Log.error('setTransmission e: ', error);
    return undefined;
  }
}

function toInput({ pattern, data }: Source): z.input<typeof $transmission> {
  switch (pattern) {
    case 'fungible':
      // The cast only satisfies the compiler: the schema still rejects missing decimals at run
      // time. The price is passed on without conversion, unlike that of a listed token.
      return { ...data, decimals: data.decimals as number, exchangePrice: data.exchange.price };
    case 'token-info': {
      const rate = selectExchangeRate(store.getState());
      // If the price or the rate is unknown, the price stays `undefined`; a zero would look like a
      // worthless token. With a price of 1.5 and a rate of 2, it is 3.
      const isPriced = data.price !== undefined && rate !== undefined;
      return {
        ...data,
        address: data.contractAddress,
        decimals: data.decimals as number,
        exchangePrice: isPriced ? new BigNumber(data.price ?? 0).times(rate) : undefined,
      };
    }
    case 'nft': {
      const { name, image } = data.metadata ?? {};
      // Copies can't be divided, so there are no decimals and both balances are the same count: 3
      // copies give '3' twice.
      return {
        ...data,
        address: data.collectionAddress,
        decimals: 0,
        name,
        symbol: name,
        logoUrl: image,
        balance: data.totalItems,
        rawBalance: data.totalItems?.toString(),
      };
    }
    default:
      throw new Error(`Unknown pattern ${pattern satisfies never}`);
  }
}
