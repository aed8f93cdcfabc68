/** Importing this loads neither ethers nor ciphers: they are loaded with the first key. */
export type { SignIn, Tokens } from './answers';
export {
  type MpcError,
  MpcErrorCode,
  MpcEvents,
  type MpcListener,
  WrongPasswordError,
} from './errors';
export { ServiceError } from './fetchFromService';
export {
  generateCodeChallenge,
  SignInClient,
  type SignInMemory,
  type SignInMethod,
  type SignInMode,
  type StartedSignIn,
} from './SignInClient';
export { buildAccessToken, ZivederClient } from './ZivederClient';
