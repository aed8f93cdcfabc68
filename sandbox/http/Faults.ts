import { z } from 'zod';
import type { SandboxRequest } from './answers.ts';
import { findRpcMethods } from './rpcBatch.ts';

export const $fault = z.strictObject({
  /** The start of the affected paths, such as "/manager/proxy" or "/chains/2020". */
  path: z.string().startsWith('/'),
  /** Affects only the path itself, not longer ones that start with it. */
  exact: z.literal(true).optional(),
  /** Affects only this JSON-RPC method. In a batch, `json`, `set` and `remove` leave the other requests alone. */
  rpcMethod: z.string().optional(),
  /** Affects only requests whose body contains this text. */
  contains: z.string().optional(),
  /** How many requests are affected. By default all, until the faults are cleared. */
  times: z.int().positive().optional(),
  delayMs: z.number().nonnegative().optional(),
  /** Delays the request until the faults are cleared. */
  hold: z.literal(true).optional(),
  /** Responds with this HTTP status, and with `json` as the body if given. The request isn't carried out. */
  status: z.int().min(200).max(599).optional(),
  /** Closes the connection before the request is carried out, or after it. The client can't tell which. */
  drop: z.enum(['request', 'answer']).optional(),
  /** Sends only the first half of the response body. */
  malformed: z.literal(true).optional(),
  /** Responds with this. The request isn't carried out. */
  json: z.json().optional(),
  /** Sets values in the real response, by JSON pointer: "/chains/0/native_token". "-" appends to a list. */
  set: z.record(z.string().startsWith('/'), z.json()).optional(),
  /** Removes values from the real response, by JSON pointer. */
  remove: z.array(z.string().startsWith('/')).optional(),
});

export type Fault = z.infer<typeof $fault>;

/** The active faults. If several match a request, only the oldest applies. */
export class Faults {
  #waiting: { readonly fault: Fault; left: number }[] = [];
  #clearing = Promise.withResolvers<void>();

  add(fault: Fault): void {
    this.#waiting.push({ fault, left: fault.times ?? Number.POSITIVE_INFINITY });
  }

  clear(): void {
    this.#waiting = [];
    this.#clearing.resolve();
    this.#clearing = Promise.withResolvers();
  }

  /** Resolves when the faults are cleared next. */
  get cleared(): Promise<void> {
    return this.#clearing.promise;
  }

  /** Returns the fault that applies to this request, and counts this use. */
  take(request: SandboxRequest): Fault | undefined {
    const next = this.#waiting.find(({ fault }) => strikes(fault, request));
    if (!next) return undefined;
    next.left--;
    if (next.left === 0) this.#waiting = this.#waiting.filter(other => other !== next);
    return next.fault;
  }
}

function strikes(
  { path, exact, rpcMethod, contains = '' }: Fault,
  request: SandboxRequest,
): boolean {
  if (exact ? request.path !== path : !request.path.startsWith(path)) return false;
  if (!request.body.includes(contains)) return false;
  return rpcMethod === undefined || findRpcMethods(request.body).includes(rpcMethod);
}
