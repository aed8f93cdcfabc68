import { toBeHex, ZeroAddress, ZeroHash } from 'ethers';
import type { Chain, ChainTransaction, Node } from './Chain';

/** Returns a node's response to a JSON-RPC request. */
export function answerQuestion(
  chain: Chain,
  node: Node,
  method: string,
  [subject, tag]: readonly unknown[],
): unknown {
  const transaction = chain.known.get(String(subject));
  const isMined = transaction?.minedAt !== undefined && transaction.nonce < node.height;
  const isKnown = transaction && (isMined || node.pool.get(transaction.nonce) === transaction);
  switch (method) {
    case 'eth_blockNumber':
      return toBeHex(node.height);
    case 'eth_estimateGas':
      return toBeHex(21_000);
    case 'eth_getTransactionCount':
      return toBeHex(tag === 'pending' ? chain.countPending(node) : node.height);
    case 'eth_getTransactionByHash':
      return isKnown ? describe(transaction, isMined) : null;
    case 'eth_getTransactionReceipt':
      return isMined ? describeReceipt(transaction) : null;
    case 'eth_getBlockByHash':
      return describeBlock(transaction);
    default:
      throw new Error(`The nodes of the stories don't support ${method}`);
  }
}

/** Each transaction has a block of its own, with the same hash. */
const getPlace = ({ hash, nonce }: ChainTransaction) => ({
  blockHash: hash,
  blockNumber: toBeHex(nonce + 1),
  transactionIndex: '0x0',
});

const describe = (transaction: ChainTransaction, isMined: boolean) => ({
  ...(isMined && getPlace(transaction)),
  hash: transaction.hash,
  type: '0x0',
  from: ZeroAddress,
  to: ZeroAddress,
  nonce: toBeHex(transaction.nonce),
  value: toBeHex(transaction.intent),
  gas: toBeHex(21_000),
  gasPrice: toBeHex(transaction.price),
  input: '0x',
  r: toBeHex(1, 32),
  s: toBeHex(1, 32),
  v: toBeHex(27),
});

const describeReceipt = (transaction: ChainTransaction) => ({
  ...getPlace(transaction),
  transactionHash: transaction.hash,
  from: ZeroAddress,
  to: ZeroAddress,
  status: '0x1',
  gasUsed: toBeHex(21_000),
  cumulativeGasUsed: toBeHex(21_000),
  effectiveGasPrice: toBeHex(transaction.price),
  logsBloom: '0x',
  logs: [],
});

const describeBlock = ({
  hash = ZeroHash,
  nonce = 0,
  minedAt = 0,
}: Partial<ChainTransaction> = {}) => ({
  hash,
  parentHash: ZeroHash,
  number: toBeHex(nonce + 1),
  timestamp: toBeHex(Math.floor(minedAt / 1000)),
  difficulty: '0x0',
  gasLimit: '0x0',
  gasUsed: '0x0',
  extraData: '0x',
  transactions: [],
});
