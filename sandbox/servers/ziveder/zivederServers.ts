import { mount, type Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { Accounts } from './Accounts.ts';
import { accountRoutes } from './accountRoutes.ts';
import { backupRoutes } from './backupRoutes.ts';
import { keyRoutes } from './keyRoutes.ts';
import { rpcUrlRoutes } from './rpcUrlRoutes.ts';
import { type Grants, signInPages, tokenRoutes } from './signInRoutes.ts';

/** The sign-in, key-share, backup and account servers of Ziveder wallets. */
export function zivederServers(world: World): { routes: Routes; clear(): void } {
  const accounts = new Accounts();
  const grants: Grants = new Map();
  return {
    clear: () => accounts.clear(),
    routes: {
      ...mount('/sign-in', signInPages(grants)),
      // The app sends these requests without the API key that the rest of the wallet-manager requires.
      ...mount('/manager/wallet-manager/v2/public/account', tokenRoutes(world, accounts, grants)),
      ...mount('/accounts', accountRoutes(accounts)),
      ...mount('/ziveder', rpcUrlRoutes(world)),
      ...mount('/ziveder/v1', { ...keyRoutes(accounts), ...backupRoutes(accounts) }),
    },
  };
}
