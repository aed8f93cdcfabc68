import { FEATURE_FLAG_KEY_SUFFIX } from 'app/core/config/buildConfig';
import { DEFAULT_DECODED_CONFIG, type DecodedConfig } from './commonConfig';

/** Decrypts the server's feature flags. Returns the default flags if the build has no key or the data can't be read. */
export async function decodeEncryptedApp(
  data: string | undefined,
  clientIdentifier: string,
  keySuffix = FEATURE_FLAG_KEY_SUFFIX,
): Promise<DecodedConfig> {
  try {
    if (!data || !keySuffix)
      throw new Error('The encrypted feature flags or their key are missing');
    const { decipherFlags } = await import('./decipherFlags');
    return decipherFlags(data, `${clientIdentifier.replace(/[/.]/g, '-')}${keySuffix}`);
  } catch (error) {
    Log.error('decodeEncryptedApp error', error);
    return DEFAULT_DECODED_CONFIG;
  }
}
