import { html, Refusal } from '../http/answers.ts';
import type { Handler, Routes } from '../http/routes.ts';
import { drawPage } from './pages.ts';
import type { World } from './World.ts';

/** Each chain's public services: JSON-RPC, the endpoint for sends without a fee, and the block explorer. */
export function chainRoutes({ chains }: World): Routes {
  const findChain = (id: string | undefined) => {
    const chain = chains.find(({ plan }) => `${plan.id}` === id);
    if (!chain) throw new Refusal(404, `The sandbox has no chain ${id}`);
    return chain;
  };

  const rpc: Handler = async ({ body }, { id }) => {
    const chain = findChain(id);
    try {
      return { status: 200, type: 'application/json', body: await chain.post(body) };
    } catch (cause) {
      throw new Refusal(502, `Chain ${id} doesn't answer`, { cause });
    }
  };

  return {
    'POST /:id/rpc': rpc,
    'POST /:id/free-gas-rpc': (request, params) => {
      if (!findChain(params.id).plan.hasFreeGas) {
        throw new Refusal(404, `Chain ${params.id} sends nothing for free`);
      }
      return rpc(request, params);
    },
    'GET /:id/explorer': (_request, { id }) =>
      html(drawPage(`${findChain(id).plan.displayName} explorer`, 'Blocks and transactions')),
    'GET /:id/explorer/*page': (_request, { id, page = '' }) =>
      html(drawPage(`${findChain(id).plan.displayName} explorer`, page)),
  };
}
