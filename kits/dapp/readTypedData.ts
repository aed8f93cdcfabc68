import type { TypedData } from '../wallet/signing/typedData';
import { invalidParams } from './RpcError';
import type { ReadableMessage } from './readMessage';
import { isRecord, readQuantity, toRecord } from './readParams';
import { unmaskData } from './unmask';

const DOMAIN = 'EIP712Domain';

/** What typed data declare. */
export interface DeclaredData {
  domain: Record<string, unknown>;
  /** Neither is there when nothing but a domain is signed. */
  primaryType?: string;
  message?: Record<string, unknown>;
}

/** Typed data for one chain. What it declares is signed, so nothing else is shown. */
export async function readTypedData(
  value: unknown,
  chainId: number,
): Promise<ReadableMessage<TypedData> & { declared: DeclaredData }> {
  const signed = parse(value);
  const { types, primaryType, domain, message } = signed;
  const wanted = readQuantity(domain.chainId, 'chainId');
  if (wanted !== undefined && wanted !== BigInt(chainId)) {
    throw invalidParams('The message is for another chain');
  }
  // First, since what is left to read then has an end.
  await requireSignable(signed);
  const declared: DeclaredData = {
    domain: types[DOMAIN] ? toRecord(pick(types, DOMAIN, domain)) : domain,
    ...(primaryType !== DOMAIN && {
      primaryType,
      message: toRecord(pick(types, primaryType, message)),
    }),
  };
  return { signed, text: unmaskData(declared), original: JSON.stringify(signed), declared };
}

/** Nobody is asked about what can't be signed. */
async function requireSignable(data: TypedData): Promise<void> {
  const { hashTypedData } = await import('../wallet/signing/typedData');
  try {
    hashTypedData(data);
  } catch {
    throw invalidParams("The message doesn't fit its types");
  }
}

function parse(value: unknown): TypedData {
  const data = toRecord(typeof value === 'string' ? parseJson(value) : value);
  const { types, primaryType, domain = {}, message } = data;
  if (typeof primaryType !== 'string') throw invalidParams('The message lacks its type');
  const fields = toRecord(types);
  const isDeclared = Object.values(fields).every(
    list =>
      Array.isArray(list) &&
      list.every(field => typeof field?.name === 'string' && typeof field.type === 'string'),
  );
  if (!isDeclared || !Object.hasOwn(fields, primaryType)) {
    throw invalidParams('The message lacks its types');
  }
  return {
    types: fields as TypedData['types'],
    primaryType,
    domain: toRecord(domain),
    message: toRecord(message),
  };
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw invalidParams('The message is no JSON');
  }
}

/** As the library that signs reads it: what it takes for a structure's name is none here either. */
const ARRAY = /^([^[]*(?:\[\d*\])*)\[\d*\]$/;

/** The declared members of a value. Structures may hold themselves, but no value does. */
function pick(types: TypedData['types'], type: string, value: unknown): unknown {
  const element = ARRAY.exec(type)?.[1];
  if (element) {
    return Array.isArray(value) ? value.map(member => pick(types, element, member)) : value;
  }
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  // Of a text that stands for a structure, at most the length is signed.
  if (!(fields ? isRecord(value) : isPlain(type, value))) {
    throw invalidParams(`The message holds no ${type} where it says so`);
  }
  if (!fields) return value;
  const record = toRecord(value);
  return Object.fromEntries(
    fields.map(field => [field.name, pick(types, field.type, record[field.name])]),
  );
}

/**
 * The library signs "false" as true, blanks as 0, and takes addresses in a form that nobody would recognise: a
 * person would read something else.
 */
function isPlain(type: string, value: unknown): boolean {
  if (type === 'bool') return typeof value === 'boolean';
  if (type === 'address') return /^0x[\da-f]{40}$/i.test(String(value));
  return !/^u?int\d*$/.test(type) || /^-?(0x[\da-f]+|\d+)$/i.test(String(value));
}
