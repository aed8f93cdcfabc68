/** Importing this loads neither ethers nor ciphers: they are loaded with the first key. */
export type { SignIn, Tokens } from './answers';
export { ServiceError } from './askService';
export {
  type MpcError,
  MpcErrorCode,
  MpcEvents,
  type MpcListener,
  WrongPasswordError,
} from './errors';
export {
  generateCodeChallenge,
  SignInClient,
  type SignInMemory,
  type SignInMethod,
  type SignInMode,
  type StartedSignIn,
} from './SignInClient';
export { buildAccessToken, ZivederClient } from './ZivederClient';
