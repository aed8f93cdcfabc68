import { getAddress, Interface, ZeroAddress } from 'ethers';

/** One call of a transaction and the calls that it made, as returned by the chain's `callTracer`. */
export interface CallFrame {
  readonly type: string;
  readonly from: string;
  readonly to?: string | null;
  readonly value?: string;
  readonly input: string;
  readonly error?: string;
  readonly revertReason?: string;
  readonly logs?: readonly Log[];
  readonly calls?: readonly CallFrame[];
}

export interface Log {
  readonly address: string;
  readonly topics: readonly string[];
  readonly data: string;
}

export const TRACER = { tracer: 'callTracer', tracerConfig: { withLog: true } };

/** Addresses are checksummed. `token` is the address of a contract, or the zero address for the native coin. */
export interface Transfer {
  readonly type: 'transfer';
  readonly token: string;
  readonly tokenId?: bigint;
  readonly from: string;
  readonly to: string;
  readonly amount: bigint;
}

export interface Approval {
  readonly type: 'approval';
  readonly token: string;
  readonly tokenId?: bigint;
  readonly owner: string;
  readonly spender: string;
  /** `undefined` if the spender may take every NFT of the collection. */
  readonly amount?: bigint;
}

export type Effect = Transfer | Approval;

/** Whether an effect concerns the account's own assets. */
export const isPartOf = (effect: Effect, account: string): boolean =>
  effect.type === 'transfer'
    ? effect.from === account || effect.to === account
    : effect.owner === account;

// ERC-20 and ERC-721 events have the same names, but only an NFT's ID is indexed, not an amount.
const withTwoTopics = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 value)',
  'event Approval(address indexed owner, address indexed spender, uint256 value)',
  'event ApprovalForAll(address indexed owner, address indexed spender, bool approved)',
]);
const withThreeTopics = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 indexed id)',
  'event Approval(address indexed owner, address indexed spender, uint256 indexed id)',
  'event TransferSingle(address indexed operator, address indexed from, address indexed to, uint256 id, uint256 value)',
  'event TransferBatch(address indexed operator, address indexed from, address indexed to, uint256[] ids, uint256[] amounts)',
]);

/** The transfers and approvals of a call and its inner calls. Empty if it failed. */
export function listEffects({ type, error, logs = [], calls = [], ...call }: CallFrame): Effect[] {
  if (error) return [];
  const isPayment = type === 'CALL' && (BigInt(call.value ?? 0) > 0n || call.input === '0x');
  return [
    ...(isPayment ? toPayment(call) : []),
    ...logs.flatMap(readLog),
    ...calls.flatMap(listEffects),
  ];
}

function toPayment({ from, to, value }: Pick<CallFrame, 'from' | 'to' | 'value'>): Transfer[] {
  if (!to) return [];
  const amount = BigInt(value ?? 0);
  const parties = { from: getAddress(from), to: getAddress(to) };
  return [{ type: 'transfer', token: ZeroAddress, ...parties, amount }];
}

export function readLog({ address, topics, data }: Log): Effect[] {
  const abi = topics.length === 4 ? withThreeTopics : withTwoTopics;
  const event = abi.parseLog({ topics, data });
  if (!event) return [];
  const token = getAddress(address);
  const { from, to, owner, spender, id, value = 1n } = event.args.toObject();
  switch (event.name) {
    case 'Transfer':
    case 'TransferSingle':
      return [{ type: 'transfer', token, tokenId: id, from, to, amount: value }];
    case 'TransferBatch': {
      const { ids, amounts } = event.args;
      return [...ids].map((tokenId, index) => ({
        type: 'transfer',
        token,
        tokenId,
        from,
        to,
        amount: amounts[index],
      }));
    }
    case 'Approval':
      return [{ type: 'approval', token, tokenId: id, owner, spender, amount: value }];
    default: {
      const amount = event.args.approved ? undefined : 0n;
      return [{ type: 'approval', token, owner, spender, amount }];
    }
  }
}

const methods = new Interface([
  'function transfer(address to, uint256 value)',
  'function transferFrom(address from, address to, uint256 value)',
  'function safeTransferFrom(address from, address to, uint256 id)',
  'function safeTransferFrom(address from, address to, uint256 id, bytes data)',
  'function safeTransferFrom(address from, address to, uint256 id, uint256 value, bytes data)',
  'function approve(address spender, uint256 value)',
  'function setApprovalForAll(address spender, bool approved)',
]);

/** The name of a call's method, or its selector if the method is unknown. `undefined` for a plain payment. */
export function nameMethod(input: string): string | undefined {
  if (input === '0x') return undefined;
  return methods.parseTransaction({ data: input })?.name ?? input.slice(0, 10);
}

/**
 * The transfer or approval that a failed transaction attempted. The amount is 0, because nothing was moved or approved.
 */
export function listAttempts({ from, to, input }: CallFrame): Effect[] {
  if (!to) return [];
  if (input === '0x') return toPayment({ from, to });
  const call = methods.parseTransaction({ data: input });
  if (!call) return [];
  const { from: sender = getAddress(from), to: recipient, spender } = call.args.toObject();
  const token = getAddress(to);
  return spender
    ? [{ type: 'approval', token, owner: sender, spender, amount: 0n }]
    : [{ type: 'transfer', token, from: sender, to: recipient, amount: 0n }];
}
