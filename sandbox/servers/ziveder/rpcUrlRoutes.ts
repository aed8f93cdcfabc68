import { z } from 'zod';
import { json, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const $question = z.object({ params: z.object({ rpcUrl: z.string() }) });

/** Checks whether an RPC URL is allowed. Only those of the sandbox's chains are. */
export function rpcUrlRoutes({ chains }: World): Routes {
  return {
    'POST /v1/public/rpc/validate': request => {
      const { rpcUrl } = readAs($question, request).params;
      const isAllowed = chains.some(
        ({ plan }) => rpcUrl === `${request.origin}/chains/${plan.id}/rpc`,
      );
      return json({ status: isAllowed ? 'OK' : 'FORBIDDEN' });
    },
  };
}
