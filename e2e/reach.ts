/*
 * Gives tests a handle to live objects inside the running app. It must be a handle, since the
 * functions on these objects can't be copied out of the page.
 */
import type { Page } from '@playwright/test';

/** Returns the current screen's navigation or the store, which it finds in the props of React components. */
export const reach = (wallet: Page, name: 'navigation' | 'store') =>
  wallet
    .getByRole('heading')
    .first()
    .evaluateHandle((element, property) => {
      type Reached = {
        navigate(route: string, params: object): void;
        goBack(): void;
        dispatch(action: object): void;
        getState(): {
          app: { common: { urls?: unknown[] } };
          chainConfigs: { chainConfigs: { entities: Record<string, { rpcUrl: string }> } };
        };
      };
      type Fiber = { return: Fiber; memoizedProps?: Record<string, Reached> };
      // React stores an element's fiber under a key with a random ending, so only its beginning
      // can be searched for.
      const key = Object.keys(element).find(field => field.startsWith('__reactFiber$')) ?? '';
      let fiber = (element as unknown as Record<string, Fiber>)[key];
      // Climbs from the heading through its ancestors to the nearest component with this prop. One
      // of them must have it, since the climb ends nowhere else.
      while (!fiber?.memoizedProps?.[property]) fiber = fiber?.return;
      return fiber.memoizedProps[property];
    }, name);
