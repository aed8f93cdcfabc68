import { hexToBytes } from '@noble/hashes/utils.js';
import { invalidParams } from './RpcError';
import { isBytes } from './readParams';
import { unmask } from './unmask';

/** A message in two forms: as it is signed, and as readable text. */
export interface ReadableMessage<Signed> {
  signed: Signed;
  text: string;
  /** As the dApp sent it, for the security scan. */
  original: string;
}

/** dApps send a message as plain text, or as the hexadecimal form of its bytes. */
export function readMessage(message: unknown): ReadableMessage<string | Uint8Array> {
  if (typeof message !== 'string') throw invalidParams('The request lacks its message');
  if (!isBytes(message)) {
    // A lone surrogate can't be encoded as bytes to sign.
    if (/[\ud800-\udfff]/u.test(message)) throw invalidParams('The message is no text');
    return { signed: message, text: unmask(message), original: message };
  }
  const signed = hexToBytes(message.slice(2));
  return { signed, text: decode(signed) ?? message, original: message };
}

/** `undefined` if the bytes aren't text, such as a hash. */
function decode(bytes: Uint8Array): string | undefined {
  try {
    const text = new TextDecoder('utf-8', { fatal: true }).decode(bytes);
    // Some sites accept a sign-in message with control characters, so the user must see its text.
    if (text.includes(' wants you to sign in with your ')) return unmask(text);
    // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters mean that the bytes aren't text.
    return /[\u0000-\u0008\u000e-\u001f\u007f]/.test(text) ? undefined : unmask(text);
  } catch {
    return undefined;
  }
}
