import { createRequire } from 'node:module';
import {
  AbiCoder,
  concat,
  getCreate2Address,
  type InterfaceAbi,
  keccak256,
  ZeroHash,
} from 'ethers';

/** Puts a contract at an address that follows from its code. Every anvil chain has it at the start. */
export const DEPLOYER = '0x4e59b44847b379578588920cA78FbF26c0B4956C';

interface Artefact {
  readonly abi: InterfaceAbi;
  readonly bytecode: string;
}

const require = createRequire(import.meta.url);
const read = (path: string): Artefact => require(`@uniswap/${path}`);

// As they were published: the router finds the pools by the hash of that very code.
const factory = read('v3-core/artifacts/contracts/UniswapV3Factory.sol/UniswapV3Factory.json');
const router = read('v3-periphery/artifacts/contracts/SwapRouter.sol/SwapRouter.json');
const quoter = read('v3-periphery/artifacts/contracts/lens/QuoterV2.sol/QuoterV2.json');

export const quoterAbi = quoter.abi;

interface ExchangePlan {
  readonly factory: string;
  readonly router: string;
  readonly quoter: string;
  /** What the deployer is sent, one transaction each. */
  readonly deployments: readonly string[];
}

const known = new Map<string, ExchangePlan>();

/** The contracts of Uniswap v3 on a chain with this wrapped coin: where they are, and how they get there. */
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
