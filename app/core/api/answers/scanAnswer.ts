/*
 * Checks the answer of the scan service and gives it types. Small schemas build the larger ones:
 * assets and values make up the asset diffs, assets and spenders the exposures, and these go into
 * the simulation, which `$scanAnswer` joins with the validation. Both halves are unions told apart
 * by `status`, so code has to look at `status` before it can reach fields such as `assets_diffs`.
 * The fields keep the server's names.
 */
import { z } from 'zod';
import { $decimals, optional, optionalList } from './fields';

export const ScanStatus = { SUCCESS: 'success', ERROR: 'error' } as const;
export type ScanStatus = (typeof ScanStatus)[keyof typeof ScanStatus];

/**
 * The constant and the type share a name, and `z.enum` takes the same object, so a kind added here
 * is accepted by the schemas and known to the type at once.
 */
export const SimulatedAssetType = {
  NATIVE: 'native',
  ERC20: 'erc20',
  ERC721: 'erc721',
  ERC1155: 'erc1155',
} as const;
export type SimulatedAssetType = (typeof SimulatedAssetType)[keyof typeof SimulatedAssetType];

/**
 * `ERROR` is a verdict here and not the state of a scan, though its text equals that of
 * `ScanStatus.ERROR`.
 */
export const ValidationResultType = {
  BENIGN: 'benign',
  MALICIOUS: 'malicious',
  WARNING: 'warning',
  ERROR: 'error',
} as const;
export type ValidationResultType = (typeof ValidationResultType)[keyof typeof ValidationResultType];

const text = optional(z.string());
/** Decimal, also with a small exponent, or hexadecimal. */
const $amount = z.string().regex(/^(-?\d*\.?\d+(e[+-]?\d{1,2})?|0x[\da-f]+)$/i);

const $assetTexts = z.object({ decimals: $decimals, logo_url: text, name: text, symbol: text });
/**
 * A native coin has no address, while the other three kinds must have one: `{ type: 'erc20' }`
 * alone is invalid. `exclude` takes the key `NATIVE`, not the value `'native'`.
 */
const $asset = z.discriminatedUnion('type', [
  $assetTexts.extend({ type: z.literal(SimulatedAssetType.NATIVE) }),
  $assetTexts.extend({
    type: z.enum(SimulatedAssetType).exclude(['NATIVE']),
    address: z.string(),
  }),
]);

/**
 * Amounts stay text, so large ones lose no digits. `-1.5e-7` and `0x1f` match, but an empty text
 * or `1.` doesn't.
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
 * The members of `exposure` are stricter than the rest: `token_id: null` is read, but a missing
 * `token_id` makes the member invalid.
 */
const $spender = z.object({
  address: z.string(),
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

const $exposure = z.object({
  type: z.enum(SimulatedAssetType),
  asset: $asset,
  spenders: optionalList($spender),
  summary: text,
});

const $simulation = z.discriminatedUnion('status', [
  z.object({
    status: z.literal(ScanStatus.SUCCESS),
    assets_diffs: optionalList($assetDiff),
    total_usd_diff: optional(z.object({ in: text, out: text, total: text })),
    exposures: optionalList($exposure),
    traces: optionalList(z.object({ to_address: text, asset: optional($asset) })),
    tx_kind: text,
    tx_label: text,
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
 * The second `result_type` replaces the one from `$verdict`, because a validation that failed may
 * come without a verdict.
 */
const $validation = z.discriminatedUnion('status', [
  $verdict.extend({ status: z.literal(ScanStatus.SUCCESS) }),
  $verdict.extend({
    status: z.literal(ScanStatus.ERROR),
    result_type: optional(z.enum(ValidationResultType)),
    error: text,
  }),
]);

/** What the scan service answers. One field that can't be read fails it all: half a warning is none. */
export const $scanAnswer = z.object({ simulation: $simulation, validation: $validation });

export type ScanAnswer = z.output<typeof $scanAnswer>;
export type AssetDiff = z.output<typeof $assetDiff>;
export type ScannedValue = z.output<typeof $value>;
