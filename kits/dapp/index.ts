export {
  ActionQueue,
  type ActionStore,
  type ClientMetadata,
  type QueuedAction,
} from './ActionQueue';
export type { RequestOptions } from './caller';
export { Engine, type EngineProvider, type RpcAnswer, type RpcRequest } from './Engine';
export { Lanes } from './Lanes';
export { unknownChain } from './RpcError';
export { type DappTransaction, isBytes, readPersonalSign } from './readParams';
export { readSignIn } from './readSignIn';
export type { DeclaredData } from './readTypedData';
export { isSameHost, readHost, Session, type SessionRecord } from './Session';
export { type SessionChange, SessionManagerEvents, SessionsManager } from './SessionsManager';
export { unmask } from './unmask';
export * from './vocabulary';
