import { concat, Interface, id, keccak256, ZeroAddress, ZeroHash } from 'ethers';
import { type ContractReader, multicall } from '../chains/multicall';
import { isKnsName, normalizeName, safeNormalizeName } from './knsName';

interface Setup {
  /** The address of the contract that holds the names. */
  resolver: string;
  getProvider: (chainId: number) => ContractReader;
}

/** Names by address, or addresses by name. */
type Names = Record<string, string>;

const GATHERING_MS = 10;

const abi = new Interface([
  'function addr(bytes32 node) view returns (address)',
  'function name(bytes32 node) view returns (string)',
]);

/** Reads a chain's name service. Rejects if a request fails, but not for an unknown name. */
export class KnsClient {
  readonly #setup: Setup;
  readonly #gathering = new Map<number, { addresses: string[]; names: Promise<Names> }>();

  constructor(setup: Setup) {
    this.#setup = setup;
  }

  async getAddress(name: string, chainId: number): Promise<string | null> {
    const [address] = await this.#read('addr', [hashName(name)], chainId);
    return address ?? null;
  }

  /** Addresses by name, with an empty text for a name without an address. */
  async multicallGetAddresses(names: readonly string[], chainId: number): Promise<Names> {
    const owners = await this.#read('addr', names.map(hashName), chainId);
    return Object.fromEntries(names.map((name, index) => [name, owners[index] ?? '']));
  }

  /** The name of an address, or an empty text. Calls at nearly the same time share their requests. */
  async getName(address: string, chainId: number): Promise<string> {
    const batch = this.#gathering.get(chainId) ?? this.#gather(chainId);
    batch.addresses.push(address);
    return (await batch.names)[address] ?? '';
  }

  /**
   * Names by address, with an empty text for an address without a name. Anyone can claim any name for an address, so a
   * name counts only if it resolves back to it.
   */
  async multicallGetNames(addresses: readonly string[], chainId: number): Promise<Names> {
    const claimed = await this.#read('name', addresses.map(toReverseNode), chainId);
    const claims = addresses.flatMap((address, index) => {
      const name = claimed[index];
      const isWellFormed = name && isKnsName(name) && safeNormalizeName(name) === name;
      return isWellFormed ? [{ address, name }] : [];
    });
    const nodes = claims.map(({ name }) => hashName(name));
    const owners = await this.#read('addr', nodes, chainId);
    const proven = claims.filter(
      ({ address }, index) => owners[index]?.toLowerCase() === address.toLowerCase(),
    );
    return Object.fromEntries([
      ...addresses.map(address => [address, '']),
      ...proven.map(({ address, name }) => [address, name]),
    ]);
  }

  #gather(chainId: number) {
    const addresses: string[] = [];
    const names = new Promise(resolve => setTimeout(resolve, GATHERING_MS)).then(() => {
      this.#gathering.delete(chainId);
      return this.multicallGetNames(addresses, chainId);
    });
    const batch = { addresses, names };
    this.#gathering.set(chainId, batch);
    return batch;
  }

  /** Reads one record of each name. `undefined` if it isn't set or can't be read. */
  async #read(method: 'addr' | 'name', nodes: string[], chainId: number) {
    const { resolver: target, getProvider } = this.#setup;
    const reads = nodes.map(node => ({ target, abi, method, args: [node] }));
    const records = (await multicall(getProvider(chainId), chainId, reads)) as (
      | string
      | undefined
    )[];
    return records.map(record => (record === ZeroAddress ? undefined : record || undefined));
  }
}

/** The hash of "addr.reverse", below which each address has its name. */
const REVERSE_NODE = '0x91d1777781884d03a6757a803996e38de2a42967fb37eeaca72729271025a9e2';

const toReverseNode = (address: string) => hashBelow(REVERSE_NODE, address.slice(2).toLowerCase());

const hashBelow = (node: string, label: string) => keccak256(concat([node, id(label)]));

/** Like `namehash` of ethers, which rejects emoji on phones. */
const hashName = (name: string): string =>
  normalizeName(name).split('.').reduceRight(hashBelow, ZeroHash);
