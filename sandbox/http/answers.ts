import { z } from 'zod';

export interface SandboxRequest {
  readonly method: string;
  readonly path: string;
  readonly query: URLSearchParams;
  /** The raw query string, with its question mark. */
  readonly search: string;
  readonly headers: Readonly<Record<string, string | string[] | undefined>>;
  readonly body: string;
  /** The sandbox's origin as the client sees it, such as "http://localhost:8082". */
  readonly origin: string;
}

export interface Answer {
  readonly status: number;
  readonly type: string;
  readonly body: string | Uint8Array;
  readonly location?: string;
}

export function json(value: unknown, status = 200): Answer {
  return { status, type: 'application/json', body: JSON.stringify(value) };
}

export function html(body: string): Answer {
  return { status: 200, type: 'text/html; charset=utf-8', body };
}

export function redirect(location: string): Answer {
  return { status: 302, type: 'text/plain', body: '', location };
}

/** Thrown by a handler that refuses a request. */
export class Refusal extends Error {
  readonly status: number;

  constructor(status: number, message: string, options?: ErrorOptions) {
    super(message, options);
    this.status = status;
  }
}

/** Parses the request's JSON body. Refuses a body that doesn't match the schema. */
export function readAs<T>(schema: z.ZodType<T>, { body }: SandboxRequest): T {
  const read = schema.safeParse(parseJson(body));
  if (!read.success) throw new Refusal(400, z.prettifyError(read.error));
  return read.data;
}

function parseJson(body: string): unknown {
  try {
    return JSON.parse(body);
  } catch (cause) {
    throw new Refusal(400, 'The body is not JSON', { cause });
  }
}
