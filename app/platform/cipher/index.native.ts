import { subtle } from 'react-native-quick-crypto';
import { createCipher } from './createCipher';

export const cipher = createCipher(() => subtle as unknown as SubtleCrypto);
