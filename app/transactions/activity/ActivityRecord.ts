import { $decimals, $label, $name, $safeArray, dispensable, optional } from 'app/core/api/fields';
import { BigNumber } from 'bignumber.js';
import { z } from 'zod';

const text = optional(z.string());
const number = optional(z.number());

/** Parses a list and drops its invalid members. A missing list is read as an empty one. */
const $validList = <Schema extends z.ZodType>(schema: Schema) =>
  optional(z.array(z.unknown())).transform(list => $safeArray(list ?? [], schema));

const $standard = z.enum(['native', 'erc20', 'erc721', 'erc1155']);

/** An asset that moved in a transaction. `direction` is seen from the account. */
const $txToken = z
  .object({
    from: text,
    to: text,
    token_address: text,
    token_standard: $standard,
    name: optional($name),
    logo: text,
    token_id: text,
    symbol: optional($name),
    decimals: $decimals,
    raw_value: text,
    direction: optional(z.enum(['in', 'out'])),
  })
  .transform(({ token_address, token_standard, token_id, raw_value, ...token }) => ({
    ...token,
    tokenAddress: token_address,
    tokenStandard: token_standard,
    tokenId: token_id,
    rawValue: raw_value,
    /** In whole tokens, as decimal text. */
    value: toWhole(raw_value, token.decimals),
  }));

/** At most 78 digits, like a uint256. No exponent: "1e999999999" would become a billion digits. */
const RAW_VALUE = /^-?\d{1,78}$/;

const toWhole = (raw: string | undefined, decimals: number): string | undefined =>
  RAW_VALUE.test(raw ?? '') ? new BigNumber(raw ?? 0).shiftedBy(-decimals).toFixed() : undefined;

const $contractApproval = z
  .object({
    token_standard: $standard,
    owner: text,
    spender: text,
    token_address: text,
    raw_amount: text,
    name: optional($name),
    logo: text,
    symbol: optional($name),
    decimals: number,
  })
  .transform(({ token_standard, token_address, raw_amount, ...approval }) => ({
    ...approval,
    tokenStandard: token_standard,
    tokenAddress: token_address,
    rawAmount: raw_amount,
  }));

const $blockInfo = z
  .object({ block_timestamp: number, block_number: number, block_hash: text })
  .transform(({ block_timestamp, block_number, block_hash }) => ({
    /** Seconds since the epoch. */
    blockTimestamp: block_timestamp,
    blockNumber: block_number,
    blockHash: block_hash,
  }));

const $gasInfo = z
  .object({
    gas_price_wei: text,
    base_fee_wei: text,
    priority_fee_wei: text,
    gas_used: text,
    gas_limit: text,
  })
  .transform(gas => ({
    gasPriceWei: gas.gas_price_wei,
    baseFeeWei: gas.base_fee_wei,
    priorityFeeWei: gas.priority_fee_wei,
    gasUsed: gas.gas_used,
    gasLimit: gas.gas_limit,
  }));

export const $txKind = z.enum(['send', 'receive', 'self', 'swap', 'approve', 'deposit', 'generic']);

/** The server uses the first two. The others are set by this device while it follows a transaction. */
const $receiptStatus = z.enum(['succeed', 'failed', 'processing', 'confirmed', 'dropped']);

/** One transaction of an account, as the server lists it. */
export const $activity = z
  .object({
    index: number,
    tx_kind: dispensable($txKind),
    tx_hash: z.string(),
    chain_id: z.number(),
    from_address: text,
    to_address: text,
    owner_address: text,
    decoded_label: optional($label),
    raw_value: text,
    nonce: number,
    transaction_fee_in_native: number,
    receipt_status: optional($receiptStatus),
    block_info: optional($blockInfo),
    gas_info: optional($gasInfo),
    contract_method: text,
    contract_approvals: $validList($contractApproval),
    token_transfers: $validList($txToken),
    balance_diffs: $validList($txToken),
    is_local: dispensable(z.boolean()),
    is_native_tx: optional(z.boolean()),
  })
  .transform(wire => ({
    sigId: toActivityId(wire.chain_id, wire.tx_hash),
    index: wire.index,
    txKind: wire.tx_kind,
    txHash: wire.tx_hash,
    chainId: wire.chain_id,
    fromAddress: wire.from_address,
    toAddress: wire.to_address,
    ownerAddress: wire.owner_address,
    /** What the transaction does, such as "Send" or the name of the called method. */
    decodedLabel: wire.decoded_label,
    rawValue: wire.raw_value,
    nonce: wire.nonce,
    /** In whole coins. */
    transactionFeeInNative: wire.transaction_fee_in_native,
    receiptStatus: wire.receipt_status,
    blockInfo: wire.block_info,
    gasInfo: wire.gas_info,
    contractMethod: wire.contract_method,
    contractApprovals: wire.contract_approvals,
    /** All transfers in the transaction. */
    tokenTransfers: wire.token_transfers,
    /** How the account's own balances changed. */
    balanceDiffs: wire.balance_diffs,
    /** Whether this device created the record. The server may list the transaction, too. */
    isLocal: wire.is_local,
    isNativeTx: wire.is_native_tx,
  }));

export type ActivityWire = z.input<typeof $activity>;
export type ActivityRecord = z.output<typeof $activity>;
export type TxToken = ActivityRecord['tokenTransfers'][number];
export type ReceiptStatus = z.output<typeof $receiptStatus>;

/** The `sigId` of an activity. Tokens have a `sigId`, too, but in another form. */
export const toActivityId = (chainId: number, txHash: string): string => `${chainId}_${txHash}`;
