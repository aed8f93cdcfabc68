import { createAction, type Middleware, type UnknownAction } from '@reduxjs/toolkit';
import { setIsReady } from 'app/core/app/appSlice';
import { keepLoading } from 'app/core/loading/keepLoading';
import { store } from 'app/core/store/access';
import { requestInteractions, whenIdle } from 'app/design-system/time/waiting';
import { screensLoaded } from '../navigation/loadingScreens';
import { checkAppLockStatus } from './checkAppLockStatus';

/** Dispatched when the navigation root is ready. */
export const bootstrap = createAction('bootstrap/start');

type Tell = (action: UnknownAction) => void;

/**
 * Creates the middleware that starts the app's background work. The workflows (sagas) start only after the first
 * screen, which needs none of them. They then receive all actions that were dispatched before.
 */
export function createAppStart(runWorkflows: () => Tell) {
  const untold: UnknownAction[] = [];
  let tellWorkflows: Tell | undefined;
  let isStarted = false;

  function startWorkflows(): void {
    if (tellWorkflows) return;
    tellWorkflows = runWorkflows();
    for (const action of untold.splice(0)) tellWorkflows(action);
  }

  async function start(): Promise<void> {
    await checkAppLockStatus();
    store.dispatch(setIsReady(true));
    await screensLoaded();
    requestInteractions(startWorkflows, 0);
    await loadTheRest();
  }

  const middleware: Middleware = () => next => action => {
    const result = next(action);
    if (tellWorkflows) tellWorkflows(action as UnknownAction);
    else untold.push(action as UnknownAction);
    // The navigation root may become ready more than once.
    if (bootstrap.match(action) && !isStarted) {
      isStarted = true;
      void start();
    }
    return result;
  };
  return { middleware, startWorkflows };
}

/** Starts the loaders once the app is idle: neither they nor their code may delay the first screen. */
async function loadTheRest(): Promise<void> {
  try {
    await whenIdle();
    const { startLoaders } = await keepLoading(() => import('./startLoaders'));
    startLoaders();
  } catch (error) {
    Log.error('startLoaders', error);
  }
}
