/*
 * Finds a chain by the id in the path, then hands it the raw JSON-RPC body or draws a simple
 * explorer page about it. Both RPC routes end in the same `rpc` handler; the one without fees
 * first checks that the chain's plan allows them.
 */
import { PRIVATE_CHAIN_PLAN } from '../chains/worldMap.ts';
import { html, Refusal } from '../http/answers.ts';
import type { Handler, Routes } from '../http/routes.ts';
import { drawPage } from './pages.ts';
import type { World } from './World.ts';

/** Each chain's public services: JSON-RPC, the endpoint for sends without a fee, and the block explorer. */
export function chainRoutes({ chains, openPrivateChain }: World): Routes {
  const findChain = async (id: string | undefined) => {
    // This chain isn't looked up in `chains`: the first request for it starts it.
    if (id === `${PRIVATE_CHAIN_PLAN.id}`) return openPrivateChain();
    const chain = chains.find(({ plan }) => `${plan.id}` === id);
    if (!chain) throw new Refusal(404, `The sandbox has no chain ${id}`);
    return chain;
  };

  const rpc: Handler = async ({ body }, { id }) => {
    // Stays outside the `try`, so that an unknown chain keeps its 404 and doesn't turn into a 502.
    const chain = await findChain(id);
    try {
      return { status: 200, type: 'application/json', body: await chain.post(body) };
    } catch (cause) {
      throw new Refusal(502, `Chain ${id} doesn't answer`, { cause });
    }
  };

  return {
    'POST /:id/rpc': rpc,
    'POST /:id/free-gas-rpc': async (request, params) => {
      if (!(await findChain(params.id)).plan.hasFreeGas) {
        throw new Refusal(404, `Chain ${params.id} sends nothing for free`);
      }
      return rpc(request, params);
    },
    'GET /:id/explorer': async (_request, { id }) =>
      html(
        drawPage(`${(await findChain(id)).plan.displayName} explorer`, 'Blocks and transactions'),
      ),
    'GET /:id/explorer/*page': async (_request, { id, page = '' }) =>
      html(drawPage(`${(await findChain(id)).plan.displayName} explorer`, page)),
  };
}
