import { bytesToHex } from '@noble/hashes/utils.js';
import { formatAddress } from 'app/chains/rules/formatAddress';
import type { GoogleUser } from 'app/platform/googleAccount/types';
import { random } from 'app/platform/random';
import { isAddress } from 'kits/chains';
import { toFirstAddress } from 'kits/wallet';
import { z } from 'zod';
import { Encryptor } from '../secrets/Encryptor';
import { CloudError, type CloudFile } from './CloudStore';

const FILE_PREFIX = 'backup_key';
const FILE_NAME = /^\/?backup_key_(.+)_[\da-f]{32}\.txt$/;

/** No two backups share a file, not even two of one wallet. */
export const createFileName = (walletId: string): string =>
  `${FILE_PREFIX}_${walletId}_${bytesToHex(random.getBytes(16))}.txt`;

export const isBackupFile = ({ path }: CloudFile): boolean =>
  path.replace(/^\//, '').startsWith(FILE_PREFIX);

// One odd note about a backup is no reason to lose it.
const $note = <Value>(schema: z.ZodType<Value>) => schema.optional().catch(undefined);

const $backup = z.object({
  id: $note(z.string().min(1)),
  encryptedData: z.string().min(1),
  metadata: z.object({
    name: $note(z.string().min(1)),
    updatedAt: $note(z.number()),
    createdAt: $note(z.number()),
    type: $note(z.string()),
  }),
});

/** A wallet's phrase as it lies in the cloud, enciphered with a password that its owner has chosen. */
export interface BackupData {
  /** The wallet's id. */
  id: string;
  /** The `Encryptor`'s envelope. */
  encryptedData: string;
  metadata: z.infer<typeof $backup>['metadata'] & { cloudInfo?: GoogleUser };
  file: CloudFile;
}

/** The text of a new backup file. Every earlier version of the app reads it, in this order. */
export async function writeBackup(
  { id, name }: { id: string; name: string },
  phrase: string,
  password: string,
): Promise<string> {
  const encryptedData = await new Encryptor({ password }).encrypt(phrase);
  const now = Date.now();
  const metadata = { name, updatedAt: now, createdAt: now, type: 'seed_phrase' };
  return JSON.stringify({ id, encryptedData, metadata });
}

/** What a list says of a wallet's backup. */
export type ListedBackup = Pick<BackupData, 'id' | 'metadata'>;

/** As much as a file's name tells. */
export function readFileName({ path }: CloudFile): ListedBackup {
  const id = FILE_NAME.exec(path)?.[1] ?? '';
  return { id, metadata: { name: toWalletName(id) } };
}

function toWalletName(id: string): string | undefined {
  const address = toFirstAddress(id);
  return isAddress(address) ? formatAddress(address) : undefined;
}

export function readBackup(text: string, file: CloudFile, cloudInfo?: GoogleUser): BackupData {
  try {
    const { metadata, encryptedData, ...named } = $backup.parse(JSON.parse(text));
    const id = named.id ?? readFileName(file).id;
    // The file could bear the name of another wallet than the one that it restores.
    const name = toWalletName(id) ?? metadata.name;
    return {
      id,
      encryptedData,
      metadata: { ...metadata, name, ...(cloudInfo && { cloudInfo }) },
      file,
    };
  } catch (cause) {
    throw new CloudError('INVALID_DATA', { cause });
  }
}
