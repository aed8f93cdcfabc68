import { z } from 'zod';
import type { SandboxRequest } from './answers.ts';
import { findRpcMethods } from './rpcBatch.ts';

export const $fault = z.strictObject({
  /** The start of the paths that it strikes, such as "/manager/proxy" or "/chains/2020". */
  path: z.string().startsWith('/'),
  /** Strikes the path itself only, and none that goes on from it. */
  exact: z.literal(true).optional(),
  /** Strikes only this JSON-RPC method; `json`, `set` and `remove` then leave the rest of a batch alone. */
  rpcMethod: z.string().optional(),
  /** Strikes only requests whose body holds this text. */
  contains: z.string().optional(),
  /** How many requests it strikes; without it all until the next reset. */
  times: z.int().positive().optional(),
  delayMs: z.number().nonnegative().optional(),
  /** Holds the request up until the faults are cleared. */
  hold: z.literal(true).optional(),
  /** Refuses with this HTTP status, and `json` as the body when given. */
  status: z.int().min(200).max(599).optional(),
  /** Hangs up before the request is carried out, or after it: the client can't tell which. */
  drop: z.enum(['request', 'answer']).optional(),
  /** Sends only the first half of the answer's text. */
  malformed: z.literal(true).optional(),
  /** Answers this, and carries nothing out. */
  json: z.json().optional(),
  /** Changes places of the true answer, by JSON pointer: "/chains/0/native_token"; "-" appends to a list. */
  set: z.record(z.string().startsWith('/'), z.json()).optional(),
  /** Removes places of the true answer, by JSON pointer. */
  remove: z.array(z.string().startsWith('/')).optional(),
});

export type Fault = z.infer<typeof $fault>;

/** What goes wrong next. Of several faults for one request the oldest strikes, and only that one. */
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

  /** The fault that strikes this request, now used up by one. */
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
