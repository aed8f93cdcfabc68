import type { TypedData } from '../wallet/signing/typedData';
import { invalidParams } from './RpcError';
import { readQuantity, toRecord } from './readParams';

/** A message as it is signed, and as a person reads it. */
export interface ReadableMessage<Signed> {
  signed: Signed;
  text: string;
}

const HEX = /^0x([\da-f]{2})*$/i;

/** dApps send a message as the hexadecimal text of its bytes, or plain. */
export function readMessage(message: unknown): ReadableMessage<string | Uint8Array> {
  if (typeof message !== 'string') throw invalidParams('The request lacks its message');
  if (!HEX.test(message) || message === '0x') return { signed: message, text: message };
  const pairs = message.slice(2).match(/../g) ?? [];
  const signed = Uint8Array.from(pairs, pair => Number.parseInt(pair, 16));
  return { signed, text: decode(signed) ?? message };
}

/** Nothing for bytes that are no text: a hash, for instance. */
function decode(bytes: Uint8Array): string | undefined {
  try {
    const text = new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    // biome-ignore lint/suspicious/noControlCharactersInRegex: what can't be seen isn't text.
    return /[\u0000-\u0008\u000e-\u001f\u007f]/.test(text) ? undefined : text;
  } catch {
    return undefined;
  }
}

/** Typed data for one chain. What it declares is signed, so nothing else is shown. */
export function readTypedData(value: unknown, chainId: number): ReadableMessage<TypedData> {
  const signed = parse(value);
  const { types, primaryType, domain, message } = signed;
  const wanted = readQuantity(domain.chainId, 'chainId');
  if (wanted !== undefined && wanted !== BigInt(chainId)) {
    throw invalidParams('The message is for another chain');
  }
  const shown = {
    domain: types.EIP712Domain ? pick(types, 'EIP712Domain', domain) : domain,
    [primaryType]: pick(types, primaryType, message),
  };
  return { signed, text: JSON.stringify(shown, null, 2) };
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

/** The declared members of a value. Structures may hold themselves, but no value does. */
function pick(types: TypedData['types'], type: string, value: unknown): unknown {
  const element = type.match(/^(.+)\[\d*\]$/)?.[1];
  if (element) {
    return Array.isArray(value) ? value.map(member => pick(types, element, member)) : value;
  }
  const fields = Object.hasOwn(types, type) ? types[type] : undefined;
  if (!fields || typeof value !== 'object' || value === null) return value;
  const record = value as Record<string, unknown>;
  return Object.fromEntries(
    fields.map(field => [field.name, pick(types, field.type, record[field.name])]),
  );
}
