import { $address, $name, $safeArray, dispensable, optional } from 'app/core/api/fields';
import { toLine } from 'app/core/untrustedTexts/untrustedTexts';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { formatDateTime } from 'app/design-system/time/formatDateTime';
import { z } from 'zod';
import { craftSigId } from '../craftSigId';
import { toPictureUrl } from './pictureUrl';

const { unknown } = appLabels.holdings;

/** Metadata comes from the collection's creator, who may have written a number in place of a text. */
const text = dispensable(z.union([z.string(), z.number()]).transform(String));

/** With more traits or longer texts, the page of an NFT might not open. */
const MOST_TRAITS = 500;
const LONGEST_TEXT = 500;

const $trait = z
  .object({ trait_type: text, value: z.unknown().optional(), display_type: text })
  .transform(trait => ({
    traitType: toLine(trait.trait_type, LONGEST_TEXT),
    value: toLine(handleNftAttr(trait.display_type || 'string', trait.value), LONGEST_TEXT),
  }));

const $metadata = z
  .object({
    attributes: z.unknown().optional(),
    name: text,
    image: text,
    video: text,
    description: text,
    external_url: text,
  })
  .transform(metadata => ({
    attributes: $safeArray(metadata.attributes, $trait, true).slice(0, MOST_TRAITS),
    name: toLine(metadata.name, LONGEST_TEXT) || unknown.name,
    /** Empty if the metadata has no usable URL. */
    image: toPictureUrl(metadata.image),
    video: toPictureUrl(metadata.video),
    description: metadata.description,
    externalUrl: metadata.external_url,
  }));

const $served = z.object({
  chain_id: z.number(),
  // Only digits or hex, because the ID becomes part of URLs.
  item_id: z.string().regex(/^(\d{1,78}|0x[\da-f]{1,64})$/i),
  // Some contracts report more copies than a `number` can hold exactly.
  total_items: optional(z.number().transform(count => Math.min(count, Number.MAX_SAFE_INTEGER))),
  token_uri: optional(z.string()),
  collection_address: $address,
  collection_name: optional($name),
  collection_standard: z.enum(['erc721', 'erc1155']),
  metadata: dispensable($metadata),
});

/** An NFT in the server's format. NFTs that are read from a chain use it, too. */
export type ServedNft = Omit<z.input<typeof $served>, 'metadata'> & { metadata?: unknown };

/** An NFT that the account holds, or its copies of an ERC-1155 token. */
export type NftItem = z.output<typeof $nftItem>;

export const $nftItem = $served.transform((item, context) => ({
  sigId: craftSigId(item.chain_id, item.collection_address, context, item.item_id),
  chainId: item.chain_id,
  itemId: item.item_id,
  /** How many copies the account holds. */
  totalItems: item.total_items,
  tokenUri: item.token_uri ?? '',
  collectionAddress: item.collection_address,
  collectionName: item.collection_name || unknown.collectionOfNft,
  standard: item.collection_standard,
  metadata: item.metadata,
}));

const YES_OR_NO = new Map([
  ['true', commonLabel.yes],
  ['false', commonLabel.no],
]);

/**
 * The text that is shown for a trait, such as "Yes" for `true` of type "boolean". "--" if the value is missing or
 * doesn't fit its type.
 */
export function handleNftAttr(type: string, value: unknown): string {
  if (value === undefined || value === null) return FallbackString;
  switch (type) {
    case 'string':
    case 'number':
      return write(value);
    case 'bool':
    case 'boolean':
      return YES_OR_NO.get(write(value)) ?? FallbackString;
    case 'array':
    case 'object':
      return Array.isArray(value) ? value.map(write).join(', ') : FallbackString;
    case 'date':
    case 'datetime':
    case 'timestamp':
      return writeDate(write(value));
    default:
      return value ? write(value) : FallbackString;
  }
}

const write = (value: unknown): string =>
  typeof value === 'object' ? FallbackString : String(value);

/** By convention, a number is a Unix time in seconds. Some collections use milliseconds. */
function writeDate(value: string): string {
  if (!/^\d{9,}$/.test(value)) return formatDateTime(new Date(value));
  const time = Number(value);
  return formatDateTime(time < 1e11 ? 1000 * time : time);
}
