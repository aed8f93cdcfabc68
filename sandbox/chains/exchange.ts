import { createRequire } from 'node:module';
import {
  AbiCoder,
  concat,
  getCreate2Address,
  type InterfaceAbi,
  keccak256,
  ZeroHash,
} from 'ethers';

/** The CREATE2 deployer: a contract's address follows from its code. Every anvil chain has it from the start. */
export const DEPLOYER = '0x4e59b44847b379578588920cA78FbF26c0B4956C';

interface Artefact {
  readonly abi: InterfaceAbi;
  readonly bytecode: string;
}

const require = createRequire(import.meta.url);
const read = (path: string): Artefact => require(`@uniswap/${path}`);

// The published bytecode, unchanged: the router computes the pools' addresses from the hash of their code.
const factory = read('v3-core/artifacts/contracts/UniswapV3Factory.sol/UniswapV3Factory.json');
const router = read('v3-periphery/artifacts/contracts/SwapRouter.sol/SwapRouter.json');
const quoter = read('v3-periphery/artifacts/contracts/lens/QuoterV2.sol/QuoterV2.json');

export const quoterAbi = quoter.abi;

interface ExchangePlan {
  readonly factory: string;
  readonly router: string;
  readonly quoter: string;
  /** The data of the transactions to the deployer, one for each contract. */
  readonly deployments: readonly string[];
}

const known = new Map<string, ExchangePlan>();

/** The Uniswap v3 contracts for a chain with this wrapped coin: their addresses, and how to deploy them. */
export function planExchange(wrappedCoin: string): ExchangePlan {
  const plan = known.get(wrappedCoin) ?? workOut(wrappedCoin);
  known.set(wrappedCoin, plan);
  return plan;
}

function workOut(wrappedCoin: string): ExchangePlan {
  const factoryAddress = locate(factory.bytecode);
  const settings = AbiCoder.defaultAbiCoder().encode(
    ['address', 'address'],
    [factoryAddress, wrappedCoin],
  );
  const routerCode = concat([router.bytecode, settings]);
  const quoterCode = concat([quoter.bytecode, settings]);
  return {
    factory: factoryAddress,
    router: locate(routerCode),
    quoter: locate(quoterCode),
    deployments: [factory.bytecode, routerCode, quoterCode].map(code => concat([ZeroHash, code])),
  };
}

const locate = (code: string) => getCreate2Address(DEPLOYER, ZeroHash, keccak256(code));
