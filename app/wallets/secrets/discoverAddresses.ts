import { getProvider } from 'app/chains/providers/getProvider';
import { BigNumber } from 'bignumber.js';
import { ChainId } from 'kits/chains/ChainId';
import { deriveAccounts, requirePhrase } from 'kits/wallet';
import { walletCrypto } from './Encryptor';

const BATCH_SIZE = 30;

/** Stands for a balance that could not be read; an empty account has "0.0". */
export const UNREAD_BALANCE = '0';

export interface DiscoveredAddress {
  address: string;
  /** In whole coins of the Kestrel chain. */
  balance: string;
  index: number;
}

/** The first addresses of a phrase, in lower case. */
export async function generateAddressesFromSeedPhrase(
  phrase: string,
  count: number,
): Promise<string[]> {
  const indexes = Array.from({ length: count }, (_, index) => index);
  const accounts = await deriveAccounts(walletCrypto, await requirePhrase(phrase), indexes);
  return accounts.map(({ address }) => address);
}

/**
 * Sends `eth_getBalance` itself. The provider's `getBalance` would hash each address again to check it, and slow down
 * the scan.
 */
async function readBalances(addresses: string[]): Promise<string[]> {
  try {
    const provider = getProvider({ chainId: ChainId.KESTREL });
    const questions = addresses.map(address => [address, 'latest']);
    const answers = await provider.sendMany('eth_getBalance', questions);
    return answers.map(toCoins);
  } catch (error) {
    Log.error('Failed to get balances', error);
    return addresses.map(() => UNREAD_BALANCE);
  }
}

/** Such as "1.5", or "2.0" for whole coins. */
function toCoins(wei: unknown): string {
  if (typeof wei !== 'string' || !/^0x[\da-f]{1,64}$/i.test(wei)) return UNREAD_BALANCE;
  const coins = new BigNumber(wei).shiftedBy(-18);
  return coins.isInteger() ? coins.toFixed(1) : coins.toFixed();
}

/** The first addresses of a phrase with their balances. Each batch of balances is one request. */
export async function checkWalletWithBalances(
  phrase: string,
  count: number,
): Promise<DiscoveredAddress[]> {
  const addresses = await generateAddressesFromSeedPhrase(phrase, count);
  const balances: string[] = [];
  for (let start = 0; start < count; start += BATCH_SIZE) {
    const batch = addresses.slice(start, start + BATCH_SIZE);
    balances.push(...(await readBalances(batch)));
  }
  return addresses.map((address, index) => ({
    address,
    balance: balances[index] ?? UNREAD_BALANCE,
    index,
  }));
}
