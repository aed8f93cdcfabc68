export {
  ActionQueue,
  type ActionStore,
  type ClientMetadata,
  type Decision,
  type QueuedAction,
} from './ActionQueue';
export {
  Engine,
  type EngineProvider,
  type RequestOptions,
  type RpcAnswer,
  type RpcRequest,
} from './Engine';
export type { DappTransaction } from './readParams';
export { readSignIn } from './readSignIn';
export { Session, type SessionRecord } from './Session';
export { SessionManagerEvents, SessionsManager } from './SessionsManager';
export * from './vocabulary';
