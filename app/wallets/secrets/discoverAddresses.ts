import { getProvider } from 'app/chains/providers/getProvider';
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

async function readBalance(address: string): Promise<string> {
  try {
    const provider = getProvider({ chainId: ChainId.KESTREL });
    // `getBalance` would hash every address once more to check it: that shows in the scan's time.
    const balance = await provider.send('eth_getBalance', [address, 'latest']);
    const { formatEther } = await import('ethers');
    return formatEther(BigInt(balance));
  } catch (error) {
    Log.error(`Failed to get balance for ${address}`, error);
    return UNREAD_BALANCE;
  }
}

/** The first addresses of a phrase with what they own. Balances asked for together are one request. */
export async function checkWalletWithBalances(
  phrase: string,
  count: number,
): Promise<DiscoveredAddress[]> {
  const addresses = await generateAddressesFromSeedPhrase(phrase, count);
  const balances: string[] = [];
  for (let start = 0; start < count; start += BATCH_SIZE) {
    const batch = addresses.slice(start, start + BATCH_SIZE);
    balances.push(...(await Promise.all(batch.map(readBalance))));
  }
  return addresses.map((address, index) => ({
    address,
    balance: balances[index] ?? UNREAD_BALANCE,
    index,
  }));
}
