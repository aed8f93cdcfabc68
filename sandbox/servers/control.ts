import { z } from 'zod';
import { mintPieces, putErc20s } from '../chains/settleChain.ts';
import { findCollection } from '../chains/worldMap.ts';
import { json, Refusal, readAs } from '../http/answers.ts';
import { $fault, type Faults } from '../http/Faults.ts';
import type { RequestLog } from '../http/RequestLog.ts';
import type { Routes } from '../http/routes.ts';
import type { CollectedEvent } from './collector.ts';
import { requireChain } from './manager/listTokens.ts';
import type { Relay } from './relay/Relay.ts';
import { $settings, type World } from './World.ts';

const $newTokens = z.strictObject({
  chainId: z.number(),
  tokens: z.array(
    z.strictObject({
      address: z.string(),
      name: z.string(),
      symbol: z.string(),
      decimals: z.int().min(0).max(255),
      balances: z.record(z.string(), z.string()),
    }),
  ),
});

export type NewToken = z.infer<typeof $newTokens>['tokens'][number];

const $newPieces = z.strictObject({
  chainId: z.number(),
  collection: z.string(),
  owner: z.string(),
  ids: z.array(z.int().nonnegative()),
});

export type NewPieces = z.infer<typeof $newPieces>;

interface Controls {
  readonly world: World;
  readonly faults: Faults;
  readonly log: RequestLog;
  readonly events: readonly CollectedEvent[];
  readonly relay: Relay;
  /** Puts the chains and everything else back to how they were at the start. */
  reset(): Promise<void>;
}

/** With these requests, tests and developers inspect and change the sandbox. */
export function controlRoutes({ world, faults, log, events, relay, reset }: Controls): Routes {
  return {
    'POST /faults': request => {
      faults.add(readAs($fault, request));
      return json({});
    },
    'DELETE /faults': () => {
      faults.clear();
      return json({});
    },
    'GET /requests': ({ query }) =>
      json({ mark: log.mark, requests: log.since(Number(query.get('since') ?? 0)) }),
    'GET /events': () => json({ events }),
    'GET /settings': () => json(world.settings),
    'PATCH /settings': request => {
      world.settings = { ...world.settings, ...readAs($settings.partial(), request) };
      if (world.settings.isRelayDown) relay.hangUp();
      return json(world.settings);
    },
    'POST /relay/freeze': () => {
      relay.freeze();
      return json({});
    },
    'POST /tokens': async request => {
      const { chainId, tokens } = readAs($newTokens, request);
      await putErc20s(requireChain(world, chainId), tokens);
      return json({});
    },
    'POST /pieces': async request => {
      const { chainId, collection, owner, ids } = readAs($newPieces, request);
      const chain = requireChain(world, chainId);
      const found = findCollection(chain.plan, collection);
      if (!found) throw new Refusal(404, 'No such collection');
      await mintPieces(chain, found, owner, ids);
      return json({});
    },
    'POST /reset': async () => {
      await reset();
      return json({});
    },
  };
}
