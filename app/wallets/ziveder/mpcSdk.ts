import { MPC_API_URL, MPC_PASSWORD_KEY, MPC_WS_URL } from 'app/core/config/buildConfig';
import { random } from 'app/platform/random';
import { ZivederClient } from 'kits/ziveder';
import { walletCrypto } from '../secrets/Encryptor';

/** The client of the service that holds the other key share of Ziveder wallets. */
export const mpcSdk = new ZivederClient({
  apiUrl: MPC_API_URL,
  socketUrl: MPC_WS_URL,
  passwordKey: MPC_PASSWORD_KEY,
  pbkdf2: walletCrypto.pbkdf2,
  randomBytes: random.getBytes,
});
