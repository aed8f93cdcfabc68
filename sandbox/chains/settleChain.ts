/*
 * Fills a freshly started chain according to its plan. Contract code and coin balances are written
 * straight into the chain's state, while token details, balances, NFTs and names are built as
 * lists of contract calls. The fill functions only build those lists; `settle` sends them through
 * Multicall3 in batches. Every transaction goes through `actAsSettler`, which lends the settler
 * account coins and impersonation for the length of one run. Code has to be in place before the
 * calls that use it, and the exchange opens after the tokens are set up.
 */
import { Interface, namehash, parseEther, parseUnits, toQuantity } from 'ethers';
import code from '../contracts/code.json' with { type: 'json' };
import { type Chain, type ContractCall, encodeCalls } from './Chain.ts';
import { openExchange } from './openExchange.ts';
import { type Collection, type Erc20, MULTICALL3, type NameService, REFUSER } from './worldMap.ts';

/** Sends the transactions that set a chain up. */
export const SETTLER = '0x5e771e0000000000000000000000000000000000';

/**
 * `anvil_setCode` places code without running a constructor, so `setUp` passes in what a
 * constructor would otherwise receive.
 */
const erc20Abi = new Interface([
  'function setUp(string name, string symbol, uint8 decimals)',
  'function mint(address to, uint256 value)',
]);
const erc721Abi = new Interface([
  'function setUp(string name, string symbol, string baseUri)',
  'function mint(address to, uint256 tokenId)',
]);
const erc1155Abi = new Interface([
  'function setUp(string name, string symbol, string uri)',
  'function mint(address to, uint256 id, uint256 value)',
]);
const namesAbi = new Interface([
  'function setAddr(bytes32 node, address a)',
  'function setName(bytes32 node, string name)',
]);

/** Bytecode that reverts every call. */
const REVERT = '0x60006000fd';

const GWEI = 1_000_000_000;

/** Calls per transaction, few enough for one block. */
const CALLS_AT_ONCE = 200;

/**
 * Resolves once the transaction is mined and throws if it reverted, so awaited sends take effect
 * in order.
 */
type Send = (to: string, data: string) => Promise<void>;

/** Puts the planned contracts and balances on an empty chain. */
export async function settleChain(chain: Chain, sandboxUrl: string): Promise<void> {
  const { erc20s, coins, names } = chain.plan;
  const collections = [...chain.plan.collections, ...(chain.plan.unlistedCollections ?? [])];
  const codeOf = { erc721: code.SandboxErc721, erc1155: code.SandboxErc1155 };
  // None of these needs a transaction or depends on another, so they can run together. All must
  // finish before the calls below, which go through Multicall3 to these contracts.
  await Promise.all([
    chain.call('anvil_setCode', MULTICALL3, code.Multicall3),
    chain.call('anvil_setCode', REFUSER, REVERT),
    ...collections.map(it =>
      chain.call(
        'anvil_setCode',
        it.address,
        it.contract ? code[it.contract] : codeOf[it.standard],
      ),
    ),
    names && chain.call('anvil_setCode', names.address, code.SandboxNames),
    ...Object.entries(coins).map(([owner, amount]) =>
      chain.call('anvil_setBalance', owner, toQuantity(parseEther(amount))),
    ),
  ]);
  await putErc20s(chain, erc20s, [
    ...collections.flatMap(it =>
      fillCollection(it, `${sandboxUrl}/collectibles/${chain.plan.id}/${it.address}/`),
    ),
    ...(names ? fillNames(names) : []),
  ]);
  // This is a second settler run, so it waits until the first has ended and taken back the
  // account's coins.
  const { exchange } = chain.plan;
  if (exchange) await actAsSettler(chain, send => openExchange(chain, exchange, send));
  // The blocks so far have changed the base fee.
  await chain.call('anvil_setNextBlockBaseFeePerGas', toQuantity(GWEI));
  // The fee set above holds for the next block only, so that block is mined right away.
  await chain.call('evm_mine');
}

/** Puts ERC-20s with their balances on a chain, then makes the other calls. */
export async function putErc20s(
  chain: Chain,
  tokens: readonly Erc20[],
  others: readonly ContractCall[] = [],
): Promise<void> {
  // In the EVM, a call to an address without code succeeds and does nothing, so the code has to be
  // there before `setUp` and `mint`.
  await Promise.all(
    tokens.map(({ address, contract }) =>
      chain.call('anvil_setCode', address, code[contract ?? 'SandboxErc20']),
    ),
  );
  await settle(chain, [...tokens.flatMap(fillErc20), ...others]);
}

/** Mints NFTs of a collection for an owner: one copy of each ID. */
export const mintPieces = (
  chain: Chain,
  { address: target, standard }: Collection,
  owner: string,
  ids: readonly number[],
): Promise<void> =>
  settle(
    chain,
    ids.map(id =>
      standard === 'erc721'
        ? { target, abi: erc721Abi, method: 'mint', args: [owner, id] }
        : { target, abi: erc1155Abi, method: 'mint', args: [owner, id, 1] },
    ),
  );

/**
 * Batches are sent one after another, so calls keep their order across them: 450 calls become
 * transactions of 200, 200 and 50. An empty list sends none.
 */
const settle = (chain: Chain, calls: readonly ContractCall[]): Promise<void> =>
  actAsSettler(chain, async send => {
    for (let done = 0; done < calls.length; done += CALLS_AT_ONCE) {
      await send(MULTICALL3, encodeCalls(calls.slice(done, done + CALLS_AT_ONCE)));
    }
  });

/**
 * Runs on the same chain must not overlap: the first to finish would stop the impersonation and
 * empty the account under the other.
 */
async function actAsSettler(chain: Chain, act: (send: Send) => Promise<void>): Promise<void> {
  await Promise.all([
    chain.call('anvil_setBalance', SETTLER, toQuantity(parseEther('1'))),
    chain.call('anvil_impersonateAccount', SETTLER),
  ]);
  await act(async (to, data) => {
    // Responds only once the transaction is mined, unlike `eth_sendTransaction`.
    const receipt = (await chain.call('eth_sendTransactionSync', {
      from: SETTLER,
      to,
      data,
      gas: '0x1c9c380',
    })) as { status: string };
    // A reverted transaction still gets a receipt, so without this check the chain would be left
    // partly filled unnoticed.
    if (receipt.status !== '0x1')
      throw new Error(`A transaction that sets up chain ${chain.plan.id} reverted`);
  });
  await chain.call('anvil_stopImpersonatingAccount', SETTLER);
  await chain.call('anvil_setBalance', SETTLER, '0x0');
}

/**
 * Amounts are in whole tokens and are scaled by the decimals: "1250.5" with 6 decimals mints
 * 1250500000 units. `parseUnits` throws if an amount has more decimal places than the token.
 */
function fillErc20(token: Erc20): ContractCall[] {
  const { address: target, name, symbol, decimals, balances } = token;
  return [
    { target, abi: erc20Abi, method: 'setUp', args: [name, symbol, decimals] },
    ...Object.entries(balances).map(([owner, amount]) => ({
      target,
      abi: erc20Abi,
      method: 'mint',
      args: [owner, parseUnits(amount, decimals)],
    })),
  ];
}

/**
 * Makes one `mint` call per owner and ID, after `setUp`. For ERC-1155s the ID doubles as the
 * number of copies, and `{id}` stays in the URI as literal text, the standard's placeholder for
 * the token ID.
 */
function fillCollection(collection: Collection, baseUri: string): ContractCall[] {
  const { address: target, standard, name, symbol, balances, uri } = collection;
  const owned = Object.entries(balances).flatMap(([owner, ids]) => ids.map(id => ({ owner, id })));
  return standard === 'erc721'
    ? [
        { target, abi: erc721Abi, method: 'setUp', args: [name, symbol, baseUri] },
        ...owned.map(({ owner, id }) => ({
          target,
          abi: erc721Abi,
          method: 'mint',
          args: [owner, id],
        })),
      ]
    : [
        { target, abi: erc1155Abi, method: 'setUp', args: [name, symbol, uri ?? `${baseUri}{id}`] },
        ...owned.map(({ owner, id }) => ({
          target,
          abi: erc1155Abi,
          method: 'mint',
          args: [owner, id, id],
        })),
      ];
}

/**
 * The two directions are written independently, so an address can claim a name that resolves to
 * another one. A claim is stored under the node of the address's hex digits, without "0x",
 * followed by ".addr.reverse".
 */
function fillNames({ address: target, addressOf, nameOf }: NameService): ContractCall[] {
  return [
    ...Object.entries(addressOf).map(([name, address]) => ({
      target,
      abi: namesAbi,
      method: 'setAddr',
      args: [namehash(name), address],
    })),
    ...Object.entries(nameOf).map(([address, name]) => ({
      target,
      abi: namesAbi,
      method: 'setName',
      args: [namehash(`${address.slice(2).toLowerCase()}.addr.reverse`), name],
    })),
  ];
}
