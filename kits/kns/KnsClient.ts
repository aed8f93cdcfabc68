import { concat, Interface, id, keccak256, namehash, ZeroAddress, ZeroHash } from 'ethers';
import { type ContractReader, readMany } from '../chains/readMany';
import { isKnsName, isPlainName, safeNormalizeName } from './knsName';

interface Setup {
  /** The contract that holds the names. */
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

/** Asks a chain's name service. A failed request throws; a name that isn't there is no failure. */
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

  /** The addresses of many names, each an empty text when nobody has the name. */
  async multicallGetAddresses(names: readonly string[], chainId: number): Promise<Names> {
    const owners = await this.#read('addr', names.map(hashName), chainId);
    return Object.fromEntries(names.map((name, index) => [name, owners[index] ?? '']));
  }

  /** The name of an address, or an empty text. Addresses asked for together are read together. */
  async getName(address: string, chainId: number): Promise<string> {
    const batch = this.#gathering.get(chainId) ?? this.#gather(chainId);
    batch.addresses.push(address);
    return (await batch.names)[address] ?? '';
  }

  /**
   * The names of many addresses, each an empty text when it has none. Anyone can call an address
   * whatever they like, so only a name that leads back to its address counts.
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

  /** One record of many names. What isn't set, or can't be read, is undefined. */
  async #read(method: 'addr' | 'name', nodes: string[], chainId: number) {
    const { resolver: target, getProvider } = this.#setup;
    const reads = nodes.map(node => ({ target, abi, method, args: [node] }));
    const records = (await readMany(getProvider(chainId), chainId, reads)) as (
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

/** As `namehash`, which normalises every name first. */
const hashName = (name: string): string =>
  isPlainName(name) ? name.split('.').reduceRight(hashBelow, ZeroHash) : namehash(name);
