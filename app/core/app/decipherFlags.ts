/*
 * Turns the encrypted text into a complete set of flags: it derives the key, decrypts the bytes
 * and checks the JSON with zod. Unreadable data throws, but a single bad flag only falls back to
 * its default, so it doesn't cost the others.
 */
import { cfb } from '@noble/ciphers/aes.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { z } from 'zod';
import { DEFAULT_DECODED_CONFIG, type DecodedConfig } from './commonConfig';

const VECTOR_BYTES = 16;

/**
 * `default` covers a missing flag and `catch` one of the wrong type. Null passes as null.
 */
const flag = (fallback: boolean | null) => z.boolean().nullable().default(fallback).catch(fallback);

const $flags = z.object({
  disabled_tabs: z.array(z.string()).nullable().default([]).catch([]),
  enable_quest_coming_soon: flag(DEFAULT_DECODED_CONFIG.enable_quest_coming_soon),
  hide_all_spotlight: flag(DEFAULT_DECODED_CONFIG.hide_all_spotlight),
  disable_nft_portfolio: flag(DEFAULT_DECODED_CONFIG.disable_nft_portfolio),
  block_nft_transfer: flag(DEFAULT_DECODED_CONFIG.block_nft_transfer),
  disable_home_banner: flag(DEFAULT_DECODED_CONFIG.disable_home_banner),
});

/**
 * Decrypts and parses the feature flags: a base64 text of an initialisation vector and AES-256-CFB data. Throws if it
 * can't be read.
 */
export function decipherFlags(data: string, passphrase: string): DecodedConfig {
  // The hash yields the 32 bytes that AES-256 needs. Upper and lower case in the passphrase make
  // no difference.
  const key = sha256(new TextEncoder().encode(passphrase.toLowerCase()));
  const bytes = Uint8Array.from(atob(data), character => character.charCodeAt(0));
  const plain = cfb(key, bytes.subarray(0, VECTOR_BYTES)).decrypt(bytes.subarray(VECTOR_BYTES));
  return $flags.parse(JSON.parse(new TextDecoder().decode(plain)));
}
