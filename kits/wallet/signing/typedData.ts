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
    ? hashStruct(DOMAIN, { [DOMAIN]: types[DOMAIN] }, domain)
    : TypedDataEncoder.hashDomain(lowerContract(domain));
  const parts = ['0x1901', domainHash];
  if (primaryType !== DOMAIN) {
    parts.push(hashStruct(primaryType, usedTypes(types, primaryType), message));
  }
  return keccak256(concat(parts));
}

type Types = TypedData['types'];

/**
 * EIP-712 hashes all types as one string, such as "Mail(address to,string text)". With "(" or "," in a name, harmless
 * types could give the same string as a payment's types, and so the same signature.
 */
const hasClearNames = (types: Types): boolean =>
  Object.entries(types).every(
    ([type, fields]) => !/[(,]/.test(type) && fields.every(({ name }) => !name.includes(',')),
  );

function hashStruct(type: string, types: Types, value: Record<string, unknown>): string {
  if (!hasClearNames(types)) throw new Error('A type or field name contains "(" or ","');
  // Must come first: it rejects circular types and repeated field names. Together they could keep `lowerAddresses` busy
  // forever.
  const encoder = TypedDataEncoder.from(types);
  return encoder.hashStruct(type, lowerAddresses(types, type, value) as typeof value);
}

const lowerContract = (domain: Record<string, unknown>) =>
  typeof domain.verifyingContract === 'string'
    ? { ...domain, verifyingContract: domain.verifyingContract.toLowerCase() }
    : domain;

/** ethers throws on mixed-case addresses with a wrong checksum. Upper or lower case doesn't affect the signature. */
function lowerAddresses(types: Types, type: string, value: unknown): unknown {
  if (type === 'address') return typeof value === 'string' ? value.toLowerCase() : value;
  const element = /^(.*)\[\d*\]$/s.exec(type)?.[1];
  if (element !== undefined) {
    return Array.isArray(value) ? value.map(one => lowerAddresses(types, element, one)) : value;
  }
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  if (!fields || typeof value !== 'object' || value === null) return value;
  const record = value as Record<string, unknown>;
  return Object.fromEntries(
    fields.map(field => [field.name, lowerAddresses(types, field.type, record[field.name])]),
  );
}

/**
 * The most steps from type to type. ethers follows a reference again each time that it meets it, so even a few dozen
 * nested types could hang it.
 */
const MOST_REFERENCES = 10_000;

function usedTypes(types: Types, primaryType: string): Types {
  const used = new Map<string, TypedDataField[]>();
  const pending = [primaryType];
  for (const name of pending) {
    const fields = Object.hasOwn(types, name) ? types[name] : undefined;
    if (!fields) continue;
    used.set(name, fields);
    pending.push(...fields.map(({ type }) => type.replace(/\[.*$/s, '')));
    if (pending.length > MOST_REFERENCES) throw new Error('The types have too many references');
  }
  return Object.fromEntries(used);
}
