/*
 * Restores the dApp sessions first, then sets the engine's default chain and cleans up
 * WalletConnect; a failed step skips those after it.
 */
import { getDapps } from 'app/chains/dappAccess';
import { cleanUpWalletconnect } from 'app/connections/cleanUpWalletconnect';
import { store } from 'app/core/store/access';

/** Brings back the connections with dApps. */
export async function initModules(): Promise<void> {
  const { sessionsManager, engine } = getDapps();
  await sessionsManager.init();
  engine.updateState({ defaultChainId: store.getState().settings.defaultChainId });
  await cleanUpWalletconnect();
}
