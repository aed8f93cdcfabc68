import { z } from 'zod';
import { json, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { requireChain } from './listTokens.ts';
import { simulateTransaction } from './transactions/simulateTransaction.ts';

const $site = z.object({ url: z.string() });

const $scan = z.object({
  params: z.object({ chain_id: z.number(), user_address: z.string(), app_domain: z.string() }),
  data: z.object({ method: z.string(), params: z.array(z.json()) }),
});

const $transaction = z.object({
  from: z.string().optional(),
  to: z.string().nullish(),
  value: z.string().optional(),
  data: z.string().optional(),
});

const DRAINER = 'drainer';

const judge = (site: string) =>
  site.includes(DRAINER)
    ? {
        result_type: 'malicious',
        reason: 'known_drainer',
        description: 'This site is known to take all that it is allowed to.',
      }
    : { result_type: 'benign' };

/** How far the server trusts a site, by a word in its URL. */
const LEVELS = { internal: 0, partner: 1, verified: 2, banned: 13 };

/**
 * A site's URL decides its rating: "drainer" makes it malicious, and a word in `LEVELS` sets its level. Pages at the
 * sandbox's own host, such as "http://localhost:8082/pages/…", count as partners. The websites at NAME.localhost have
 * no level by default.
 */
export function scanRoutes(world: World): Routes {
  return {
    'POST /proxy/v3/public/dapps/scan': request => {
      const { url } = readAs($site, request);
      const word = Object.entries(LEVELS).find(([name]) => url.includes(name));
      const own = url.startsWith(request.origin) ? LEVELS.partner : undefined;
      return json({
        data: {
          domain_level: word?.[1] ?? own,
          is_malicious: url.includes(DRAINER),
          source: 'blockaid',
        },
      });
    },

    'GET /wallet-manager/v2/public/trusted-domains/:host': ({ origin }, { host }) =>
      json({ use_in_app_browser: new URL(origin).hostname === host }),

    'POST /proxy/v3/public/simulate/json-rpc': async request => {
      const { params, data } = readAs($scan, request);
      const chain = requireChain(world, params.chain_id);
      const transaction = $transaction.safeParse(data.params[0]);
      const isTransaction = data.method === 'eth_sendTransaction' && transaction.success;
      return json({
        simulation: isTransaction
          ? await simulateTransaction(chain, params.user_address, transaction.data, request.origin)
          : { status: 'success', tx_label: 'Signature' },
        validation: {
          status: 'success',
          features: [],
          ...(world.settings.verdict ?? judge(params.app_domain)),
        },
      });
    },
  };
}
