/*
 * Checks the answer of a scan and reshapes it for the wallet: snake case becomes camel case, and
 * the movements of an asset are reduced to one net difference. The schema first validates the
 * body, then passes its two halves to `toSimulation` and `toValidation`, which work independently.
 * Amounts are calculated with `BigNumber`, since raw values can exceed what a number holds
 * exactly.
 */
import BigNumber from 'bignumber.js';
import type { z } from 'zod';
import { toCamelCase } from '../toCamelCase';
import {
  $scanAnswer,
  type AssetDiff,
  type ScanAnswer,
  type ScannedValue,
  ScanStatus,
  SimulatedAssetType,
} from './scanAnswer';

export const AssetDirection = { IN: 'in', OUT: 'out' } as const;
export type AssetDirection = (typeof AssetDirection)[keyof typeof AssetDirection];

export const TxKind = {
  SEND: 'send',
  APPROVE: 'approve',
  SWAP: 'swap',
  SELF: 'self',
  GENERIC: 'generic',
} as const;
export type TxKind = (typeof TxKind)[keyof typeof TxKind];

/**
 * Typed as `unknown` so that `includes` accepts any value, which the type guard needs.
 */
const TX_KINDS: readonly unknown[] = Object.values(TxKind);
export const isTxKind = (value: unknown): value is TxKind => TX_KINDS.includes(value);

/** What a request would do for the user, and whether it looks harmful. */
export const jsonRpcScanSchema = $scanAnswer.transform(({ simulation, validation }) => ({
  simulation: toSimulation(simulation),
  validation: toValidation(validation),
}));

export type JsonRpcScanResult = z.output<typeof jsonRpcScanSchema>;

/**
 * Throws if the body doesn't match the schema.
 */
export const transformScanJsonRpcResponse = (body: unknown): JsonRpcScanResult =>
  jsonRpcScanSchema.parse(body);

function toSimulation(simulation: ScanAnswer['simulation']) {
  // A failed simulation has no diffs or traces, so it returns early. The check also narrows the
  // type for the code below.
  if (simulation.status === ScanStatus.ERROR) {
    const { status, error, error_details: details } = simulation;
    return { status, error, errorDetails: details && toCamelCase(details) };
  }
  const { status, total_usd_diff: total, traces, tx_kind: txKind } = simulation;
  // Only these kinds take the recipient from the first trace. For the others `transfer` is
  // `undefined`, hence no `recipient`, and `isNativeTransfer` is false.
  const isTransfer = isTxKind(txKind) && (txKind === TxKind.SEND || txKind === TxKind.SELF);
  const [transfer] = isTransfer ? traces : [];
  return {
    status,
    assetsDiffs: simulation.assets_diffs.map(toNetDiff),
    totalUsdDiff: total && toCamelCase(total),
    exposures: simulation.exposures.flatMap(({ asset, summary, spenders }) =>
      spenders.map(({ address, approval, approval_for_all, expiration }) => ({
        address,
        approval,
        approvalForAll: approval_for_all,
        expiration,
        summary,
        asset: { ...asset, logoUrl: asset.logo_url },
      })),
    ),
    traces,
    txKind,
    txLabel: simulation.tx_label,
    recipient: transfer?.to_address,
    isNativeTransfer: transfer?.asset?.type === SimulatedAssetType.NATIVE,
  };
}

/** What remains of an asset's comings and goings. */
function toNetDiff({ asset, asset_type, in: incoming, out: outgoing }: AssetDiff) {
  // With 5 coming in and 8 going out, the net is -3: `rawValue` is '-3' and the direction OUT. A
  // net of exactly 0 counts as OUT, too.
  const net = subtract(sum(incoming, 'raw_value'), sum(outgoing, 'raw_value'));
  // A `BigNumber` is truthy even when it is zero, so `usdValue` is missing only if neither side
  // tells a value in dollars.
  const [usdIn, usdOut] = [sum(incoming, 'usd_value'), sum(outgoing, 'usd_value')];
  return {
    decimals: asset.decimals,
    logoUrl: asset.logo_url,
    name: asset.name,
    symbol: asset.symbol,
    rawValue: net.toFixed(),
    usdValue: usdIn || usdOut ? subtract(usdIn, usdOut).toFixed() : undefined,
    direction: net.isGreaterThan(0) ? AssetDirection.IN : AssetDirection.OUT,
    address: asset.type === SimulatedAssetType.NATIVE ? undefined : asset.address,
    tokenStandard: asset_type,
  };
}

/** Nothing when no entry tells the field. */
function sum(values: ScannedValue[], field: 'raw_value' | 'usd_value'): BigNumber | undefined {
  // `?? []` makes `flatMap` skip entries without the field. An empty list must not reach
  // `BigNumber.sum`, which needs at least one value.
  const told = values.flatMap(value => value[field] ?? []);
  return told.length > 0 ? BigNumber.sum(...told) : undefined;
}

/** What goes out counts as such, whichever sign the service gave it. */
function subtract(incoming = new BigNumber(0), outgoing = new BigNumber(0)): BigNumber {
  // An outgoing sum of 8 or -8 gives the same result. A side that is `undefined` counts as 0.
  return incoming.minus(outgoing.abs());
}

function toValidation(validation: ScanAnswer['validation']) {
  // The check for `error` below reads `validation.status`, not `status`, because that narrows the
  // type of `validation`. Without an error, spreading `false` adds no key.
  const { status, result_type, description, reason, classification, features } = validation;
  return {
    status,
    resultType: result_type,
    description,
    reason,
    classification,
    features: features?.map(feature => toCamelCase(feature)),
    ...(validation.status === ScanStatus.ERROR && { error: validation.error }),
  };
}
