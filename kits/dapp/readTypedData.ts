import type { TypedData } from '../wallet/signing/typedData';
import { invalidParams } from './RpcError';
import type { ReadableMessage } from './readMessage';
import { isRecord, readQuantity, toRecord } from './readParams';
import { unmaskData } from './unmask';

const DOMAIN = 'EIP712Domain';

/** The declared fields of typed data. Only these are signed. */
export interface DeclaredData {
  domain: Record<string, unknown>;
  /** This and `message` are missing if only the domain is signed. */
  primaryType?: string;
  message?: Record<string, unknown>;
}

/**
 * Parses typed data, and throws if they are for another chain. Only declared fields are signed, so only these are
 * shown.
 */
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
  // Must come first: it rejects types that would take forever to read.
  await requireSignable(signed);
  const { verifyingContract } = domain;
  // An address without "0x" has the same signature, but the wallet wouldn't recognise its token. If the domain's type is
  // declared, `pick` checks the address.
  if (!types[DOMAIN] && verifyingContract && !isPlain('address', verifyingContract)) {
    throw invalidParams('"verifyingContract" is no address');
  }
  const declared: DeclaredData = {
    domain: types[DOMAIN] ? toRecord(pick(types, DOMAIN, domain)) : domain,
    ...(primaryType !== DOMAIN && {
      primaryType,
      message: toRecord(pick(types, primaryType, message)),
    }),
  };
  return { signed, text: unmaskData(declared), original: JSON.stringify(signed), declared };
}

/**
 * Whether the data are an order to the account that signs them. If another wallet has turned the account into a smart
 * account (EIP-7702), anyone could have the order carried out.
 */
export function isOrderToSigner(
  { domain, primaryType, message = {} }: DeclaredData,
  signer: string,
): boolean {
  const accounts = [
    domain.verifyingContract,
    primaryType === 'Delegation' && message.delegator,
    primaryType === 'PackedUserOperation' && message.sender,
  ];
  return accounts.some(it => typeof it === 'string' && it.toLowerCase() === signer.toLowerCase());
}

/** Throws if the data can't be signed, before the user is asked. */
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

/** Finds arrays exactly as ethers does. Otherwise the sheet could show something else than is signed. */
const ARRAY = /^([^[]*(?:\[\d*\])*)\[\d*\]$/;

/** Returns only the declared fields of a value. Throws if a value doesn't fit its type. */
function pick(types: TypedData['types'], type: string, value: unknown): unknown {
  const element = ARRAY.exec(type)?.[1];
  if (element) {
    return Array.isArray(value) ? value.map(member => pick(types, element, member)) : value;
  }
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  // Text in place of a structure is rejected: ethers would sign at most its `length`.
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
 * Whether a value reads as it is signed. ethers signs the text "false" as `true` and blank text as 0, and accepts
 * addresses in the ICAP form ("XE73…").
 */
function isPlain(type: string, value: unknown): boolean {
  if (type === 'bool') return typeof value === 'boolean';
  if (type === 'address') return /^0x[\da-f]{40}$/i.test(String(value));
  return !/^u?int\d*$/.test(type) || /^-?(0x[\da-f]+|\d+)$/i.test(String(value));
}
