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

/** A new name each time, so that a backup never overwrites another one. */
export const createFileName = (walletId: string): string =>
  `${FILE_PREFIX}_${walletId}_${bytesToHex(random.getBytes(16))}.txt`;

export const isBackupFile = ({ path }: CloudFile): boolean =>
  path.replace(/^\//, '').startsWith(FILE_PREFIX);

// An invalid field counts as missing: the phrase can still be restored.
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

/** A backup in the cloud: a wallet's recovery phrase, encrypted with a password that the user chose. */
export interface BackupData {
  /** The ID of the wallet, not of the backup. */
  id: string;
  /** The recovery phrase, encrypted by `Encryptor`. */
  encryptedData: string;
  metadata: z.infer<typeof $backup>['metadata'] & { cloudInfo?: GoogleUser };
  file: CloudFile;
}

/** Creates the text of a backup file. Earlier versions of the app read it too: keep the fields and their order. */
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

/** The part of a backup that lists show. */
export type ListedBackup = Pick<BackupData, 'id' | 'metadata'>;

/** Reads the wallet's ID from the name of its file. The wallet is named after the address in the ID. */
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
    // The address in the ID comes first: the name in the file could be another wallet's.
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
