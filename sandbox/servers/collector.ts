import { z } from 'zod';
import { json, Refusal, readAs } from '../http/answers.ts';
import type { Routes } from '../http/routes.ts';

const $batch = z.object({
  events: z.array(
    z.object({
      type: z.enum(['identify', 'track', 'screen']),
      data: z.record(z.string(), z.json()),
    }),
  ),
});

export type CollectedEvent = z.infer<typeof $batch>['events'][number];

/** The analytics collector. It adds the events that it receives to `events`. */
export function collectorRoutes(events: CollectedEvent[]): Routes {
  return {
    'POST /track': request => {
      if (!`${request.headers.authorization}`.startsWith('Basic ')) {
        throw new Refusal(401, 'The collector wants its key');
      }
      const batch = readAs($batch, request);
      events.push(...batch.events);
      return json({ accepted: batch.events.length });
    },
  };
}
