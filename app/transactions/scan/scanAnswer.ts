/*
 * Turns the scan service's untrusted JSON into the result that the app reads. The schemas first
 * check and clean the response in the service's own snake case, then `toSimulation` and
 * `toValidation` rename the fields, net the amounts and flatten the exposures.
 * `transformScanJsonRpcResponse` wraps this for the API: if the full parse fails, it looks at the
 * verdict alone, and either keeps a warning or throws. Simulation and validation each have their
 * own status, so one may fail while the other succeeds.
 */
import { $decimals, $label, $name, dispensable, optional, optionalList } from 'app/core/api/fields';
import { toLine } from 'app/core/untrustedTexts/untrustedTexts';
import BigNumber from 'bignumber.js';
import { z } from 'zod';
import { toCamelCase } from './toCamelCase';

export const ScanStatus = { SUCCESS: 'success', ERROR: 'error' } as const;
export type ScanStatus = (typeof ScanStatus)[keyof typeof ScanStatus];

export const SimulatedAssetType = {
  NATIVE: 'native',
  ERC20: 'erc20',
  ERC721: 'erc721',
  ERC1155: 'erc1155',
} as const;
export type SimulatedAssetType = (typeof SimulatedAssetType)[keyof typeof SimulatedAssetType];

export const ValidationResultType = {
  BENIGN: 'benign',
  MALICIOUS: 'malicious',
  WARNING: 'warning',
  ERROR: 'error',
} as const;
export type ValidationResultType = (typeof ValidationResultType)[keyof typeof ValidationResultType];

// Most texts of a scan contain names of tokens. Anybody may have chosen those, so `$name` cleans the texts.
const text = optional($name);
/**
 * "0x" and the 40 hexadecimal digits of a 20-byte address.
 */
const LONGEST_ADDRESS = 42;
/** An address. The server doesn't guarantee that, so any other text is cut to the length of an address. */
const $party = z.string().transform(address => toLine(address, LONGEST_ADDRESS));
/**
 * Decimal, such as "1.5e-7", or hexadecimal. In lower case, since BigNumber rejects hexadecimal digits of mixed case.
 */
const $amount = z
  .string()
  .max(100)
  .toLowerCase()
  .regex(/^(-?(\d+(\.\d+)?|\.\d+)(e[+-]?\d{1,2})?|0x[\da-f]+)$/);

const $assetTexts = z.object({ decimals: $decimals, logo_url: text, name: text, symbol: text });
/**
 * The chain's coin has no address, while any other asset must have one, or the response is
 * refused. `exclude` takes the key `NATIVE`, not its value.
 */
const $asset = z.discriminatedUnion('type', [
  $assetTexts.extend({ type: z.literal(SimulatedAssetType.NATIVE) }),
  $assetTexts.extend({
    type: z.enum(SimulatedAssetType).exclude(['NATIVE']),
    address: $party,
  }),
]);

/**
 * Only the raw amount is required. The price may be missing, which `sum` tells apart from a price
 * of zero.
 */
const $value = z.object({
  raw_value: $amount,
  usd_value: optional($amount),
  summary: text,
  value: text,
});

const $assetDiff = z.object({
  asset_type: z.enum(SimulatedAssetType),
  asset: $asset,
  in: optionalList($value),
  out: optionalList($value),
});

/**
 * `approval` is text, unlike the `$amount` of an asset difference, so it must be parsed before it
 * is compared with a number.
 */
const $spender = z.object({
  address: $party,
  approval: text,
  approval_for_all: optional(z.boolean()),
  expiration: text,
  exposure: optionalList(
    z.object({
      arbitrary_collection_token: z.boolean(),
      usd_value: z.string().nullable(),
      summary: z.string(),
      value: z.string(),
      token_id: z.string().nullable(),
      logo_url: z.string().nullable(),
      raw_value: z.string(),
    }),
  ),
});

/**
 * One asset with everyone who may spend it. `toSimulation` makes a row for each spender, so an
 * exposure without spenders leaves no row.
 */
const $exposure = z.object({
  type: z.enum(SimulatedAssetType),
  asset: $asset,
  spenders: optionalList($spender),
  summary: text,
});

/**
 * The status decides which fields exist. A failed simulation has no lists of changes, so readers
 * must check `status` before they use them.
 */
const $simulation = z.discriminatedUnion('status', [
  z.object({
    status: z.literal(ScanStatus.SUCCESS),
    assets_diffs: optionalList($assetDiff),
    total_usd_diff: optional(z.object({ in: text, out: text, total: text })),
    exposures: optionalList($exposure),
    traces: optionalList(z.object({ to_address: optional($party), asset: optional($asset) })),
    tx_kind: text,
    tx_label: optional($label),
  }),
  z.object({
    status: z.literal(ScanStatus.ERROR),
    error: text,
    error_details: optional(
      z.object({
        code: text,
        account_address: text,
        current_balance: optional(z.number()),
        required_balance: optional(z.number()),
        asset: optional(
          z.object({
            type: optional(z.enum(SimulatedAssetType)),
            address: text,
            name: text,
            symbol: text,
            logo_url: text,
          }),
        ),
      }),
    ),
  }),
]);

const $verdict = z.object({
  result_type: z.enum(ValidationResultType),
  description: text,
  reason: text,
  classification: text,
  features: optional(
    z.array(
      z.object({
        type: z.enum(ValidationResultType),
        feature_id: z.string(),
        description: z.string(),
        address: text,
      }),
    ),
  ),
});

/**
 * A validation that ended in an error may still have a verdict. There `result_type` becomes
 * optional, while a successful one must have it.
 */
const $validation = z.discriminatedUnion('status', [
  $verdict.extend({ status: z.literal(ScanStatus.SUCCESS) }),
  $verdict.extend({
    status: z.literal(ScanStatus.ERROR),
    result_type: optional(z.enum(ValidationResultType)),
    error: text,
  }),
]);

/** The response of the scan service. One invalid field makes the whole response invalid. */
const $scanAnswer = z.object({ simulation: $simulation, validation: $validation });

type ScanAnswer = z.output<typeof $scanAnswer>;
type AssetDiff = z.output<typeof $assetDiff>;
type ScannedValue = z.output<typeof $value>;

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
 * Typed as `unknown` so that `includes` accepts any value, such as a kind that the service has
 * added.
 */
const TX_KINDS: readonly unknown[] = Object.values(TxKind);
export const isTxKind = (value: unknown): value is TxKind => TX_KINDS.includes(value);

/** Parses a scan: what a request would do for the user, and whether it looks harmful. */
export const jsonRpcScanSchema = $scanAnswer.transform(({ simulation, validation }) => ({
  simulation: toSimulation(simulation),
  validation: toValidation(validation),
}));

/**
 * Derived from the transform, so a change to `toSimulation` or `toValidation` also changes what
 * the fallback in `transformScanJsonRpcResponse` must return.
 */
export type JsonRpcScanResult = z.output<typeof jsonRpcScanSchema>;

/**
 * Benign and failed verdicts are left out on purpose: only a warning may outlive an invalid
 * response.
 */
const $warning = z.object({
  result_type: z.enum(ValidationResultType).extract(['MALICIOUS', 'WARNING']),
  description: dispensable(z.string()),
  reason: dispensable(z.string()),
});

/**
 * Parses the service's response. A warning counts even if the rest is invalid: the maker of a harmful token also
 * controls the texts about it.
 */
export function transformScanJsonRpcResponse(body: unknown): JsonRpcScanResult {
  const scan = jsonRpcScanSchema.safeParse(body);
  if (scan.success) return scan.data;
  // This schema names only the verdict, so an invalid simulation or feature can't make it fail.
  const warned = z.object({ validation: $warning }).safeParse(body);
  // The first error is thrown, since it tells what was wrong with the whole response.
  if (!warned.success) throw scan.error;
  const { result_type: resultType, description, reason } = warned.data.validation;
  // The simulation counts as failed even if the service called it a success, because its contents
  // weren't accepted. `reviewRequest` then takes no changes from it.
  return {
    simulation: { status: ScanStatus.ERROR, error: undefined, errorDetails: undefined },
    validation: {
      status: ScanStatus.SUCCESS,
      resultType,
      description,
      reason,
      classification: undefined,
      features: undefined,
    },
  };
}

function toSimulation(simulation: ScanAnswer['simulation']) {
  if (simulation.status === ScanStatus.ERROR) {
    const { status, error, error_details: details } = simulation;
    // Without details there is nothing to rename, and `toCamelCase` would throw on undefined.
    return { status, error, errorDetails: details && toCamelCase(details) };
  }
  const { status, total_usd_diff: total, traces, tx_kind: txKind } = simulation;
  const isTransfer = isTxKind(txKind) && (txKind === TxKind.SEND || txKind === TxKind.SELF);
  // The recipient is that of the first trace. For other kinds, or without traces, `transfer` is
  // undefined, so `recipient` is undefined and `isNativeTransfer` is false.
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

/** Subtracts what goes out from what comes in. */
function toNetDiff({ asset, asset_type, in: incoming, out: outgoing }: AssetDiff) {
  // With 100 in and 40 out the net is 60 and the direction "in". Equal amounts give 0, which
  // counts as "out".
  const net = subtract(sum(incoming, 'raw_value'), sum(outgoing, 'raw_value'));
  // A `BigNumber` is an object and so truthy even at zero. A known price of 0 therefore gives "0",
  // and only a missing price on both sides gives undefined. `toFixed` writes every digit, never an
  // exponent.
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

/** `undefined` if no entry has the field. */
function sum(values: ScannedValue[], field: 'raw_value' | 'usd_value'): BigNumber | undefined {
  // Entries without the field are dropped, so a sum of prices covers only the entries that have
  // one.
  const told = values.flatMap(value => value[field] ?? []);
  return told.length > 0 ? BigNumber.sum(...told) : undefined;
}

/** Outgoing amounts may have a minus sign or not. Both are subtracted. */
function subtract(incoming = new BigNumber(0), outgoing = new BigNumber(0)): BigNumber {
  // A side without amounts counts as 0: nothing in and 40 out gives -40.
  return incoming.minus(outgoing.abs());
}

function toValidation(validation: ScanAnswer['validation']) {
  const { status, result_type, description, reason, classification, features } = validation;
  // `toCamelCase` doesn't enter lists, so each feature is renamed by itself. The key `error`
  // exists only if the validation failed.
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
