import { toLine } from 'app/core/untrustedTexts/untrustedTexts';
import { Interface } from 'ethers';
import { ChainUnavailableError } from 'kits/chains';
import { readInBatches } from '../readInBatches';

const abi = new Interface([
  'function balanceOf(address) view returns (uint256)',
  'function name() view returns (string)',
  'function symbol() view returns (string)',
  'function decimals() view returns (uint8)',
  'function allowance(address, address) view returns (uint256)',
]);

const oldAbi = new Interface([
  'function name() view returns (bytes32)',
  'function symbol() view returns (bytes32)',
]);

interface TokenReading {
  /** In the smallest unit; null when it couldn't be read. */
  balance: string | null;
  decimals?: number;
}

/** The owner's balance of each token, by the address that was passed. `undefined` if the chain doesn't respond. */
export async function multicallBalance(
  chainId: number,
  owner: string,
  addresses: readonly string[],
): Promise<Record<string, TokenReading> | undefined> {
  try {
    const contracts = addresses.filter(address => address !== NativeTokenAddress);
    const answers = await readInBatches(chainId, contracts, target => [
      { target, abi, method: 'balanceOf(address)', args: [owner] },
      { target, abi, method: 'decimals' },
    ]);
    return Object.fromEntries(
      contracts.map((address, index) => {
        const [balance, decimals] = answers.slice(2 * index);
        return [address, { balance: balance?.toString() ?? null, decimals: toDecimals(decimals) }];
      }),
    );
  } catch (error) {
    Log.error('multicallBalance() e: ', error);
    // A chain without a Multicall3 contract doesn't count as unreachable.
    return error instanceof ChainUnavailableError ? undefined : {};
  }
}

const toDecimals = (answer: unknown): number | undefined =>
  answer === undefined ? undefined : Number(answer);

/**
 * A contract's name is stored with the token. A name of several megabytes would fill the device's storage, and other
 * stored data could be lost.
 */
const LONGEST_NAME = 100;

const WORD = /^0x(?=[\da-f]{64}$)(?!00)((?:..)*?)(?:00)*$/i;

/** Old tokens return their name and symbol as `bytes32`, padded with zeros. */
function readWord(answer: unknown): string | undefined {
  const [, letters] = WORD.exec(String(answer)) ?? [];
  const bytes = letters?.match(/../g)?.map(byte => Number.parseInt(byte, 16));
  return bytes && new TextDecoder().decode(Uint8Array.from(bytes));
}

const readText = (answer: unknown): string | undefined =>
  toLine(answer, LONGEST_NAME, '') || undefined;

interface TokenContract {
  isToken: boolean;
  /** These functions are optional in ERC-20. */
  name?: string;
  symbol?: string;
  decimals?: number;
}

/**
 * Reads whether a contract is a token, and its name, symbol and decimals. `undefined` if the chain doesn't respond or
 * has no Multicall3 contract.
 */
export async function readTokenContract(
  chainId: number,
  target: string,
): Promise<TokenContract | undefined> {
  try {
    const [allowance, decimals, name, symbol, oldName, oldSymbol] = await readInBatches(
      chainId,
      [target],
      () => [
        // Tokens that can't be transferred have no `allowance`, and some others no `decimals`. An NFT collection has
        // neither.
        { target, abi, method: 'allowance', args: [target, target] },
        { target, abi, method: 'decimals' },
        ...[abi, oldAbi].flatMap(it => [
          { target, abi: it, method: 'name' },
          { target, abi: it, method: 'symbol' },
        ]),
      ],
    );
    return {
      isToken: allowance !== undefined || decimals !== undefined,
      name: readText(name ?? readWord(oldName)),
      symbol: readText(symbol ?? readWord(oldSymbol)),
      decimals: toDecimals(decimals),
    };
  } catch (error) {
    Log.error('readTokenContract() e: ', error);
    return undefined;
  }
}
