import { concat, keccak256, TypedDataEncoder, type TypedDataField } from 'ethers';

export type TypedData = {
  types: Record<string, TypedDataField[]>;
  primaryType: string;
  domain: Record<string, unknown>;
  message: Record<string, unknown>;
};

const DOMAIN = 'EIP712Domain';

/**
 * The digest that EIP-712 signs. The domain is hashed with the fields that the request declares,
 * and types that the message doesn't use are left out, as every verifier does.
 */
export function hashTypedData({ types, primaryType, domain, message }: TypedData): string {
  const domainHash = types[DOMAIN]
    ? TypedDataEncoder.hashStruct(DOMAIN, { [DOMAIN]: types[DOMAIN] }, domain)
    : TypedDataEncoder.hashDomain(domain);
  const parts = ['0x1901', domainHash];
  if (primaryType !== DOMAIN) {
    parts.push(TypedDataEncoder.hashStruct(primaryType, usedTypes(types, primaryType), message));
  }
  return keccak256(concat(parts));
}

/** The library follows every reference anew: with far fewer types than these it would never end. */
const MOST_REFERENCES = 10_000;

function usedTypes(types: TypedData['types'], primaryType: string): TypedData['types'] {
  const used = new Map<string, TypedDataField[]>();
  const pending = [primaryType];
  for (const name of pending) {
    const fields = Object.hasOwn(types, name) ? types[name] : undefined;
    if (!fields) continue;
    used.set(name, fields);
    pending.push(...fields.map(({ type }) => type.replace(/\[.*$/s, '')));
    if (pending.length > MOST_REFERENCES) throw new Error('The types are too entangled');
  }
  return Object.fromEntries(used);
}
