import { scanFromURLAsync } from 'expo-camera';

export { CodeCamera, useCameraAccess } from './CodeCamera';

export const HAS_TORCH = true;

export async function readCode(uri: string): Promise<string | undefined> {
  const [code] = await scanFromURLAsync(uri, ['qr']);
  return code?.data;
}
