/*
 * Turns a table of handlers into one function that picks the handler for a request. The keys are
 * split once, when the router is created; each request then tries them in the table's order, and
 * the first match wins. A specific route must therefore stand before a broader one that also fits.
 */
import { type Answer, Refusal, type SandboxRequest } from './answers.ts';

export type Params = Readonly<Record<string, string>>;
export type Handler = (request: SandboxRequest, params: Params) => Answer | Promise<Answer>;

/** Handlers by "METHOD /path". ":name" stands for one segment, a "*name" at the end for all that follow. */
export type Routes = Readonly<Record<string, Handler>>;

/**
 * Only the first space is replaced: with the prefix `/a`, `GET /:id` becomes `GET /a/:id`.
 */
export function mount(prefix: string, routes: Routes): Routes {
  return Object.fromEntries(
    Object.entries(routes).map(([key, handler]) => [key.replace(' ', ` ${prefix}`), handler]),
  );
}

export function createRouter(routes: Routes): (request: SandboxRequest) => Promise<Answer> {
  const table = Object.entries(routes).map(([key, handler]) => {
    const [method = '', pattern = ''] = key.split(' ');
    return { method, segments: pattern.split('/'), handler };
  });

  return async request => {
    const path = request.path.split('/');
    for (const { method, segments, handler } of table) {
      const params = method === request.method && matchPath(segments, path);
      if (params) return handler(request, params);
    }
    throw new Refusal(404, `Nothing answers ${request.method} ${request.path}`);
  };
}

function matchPath(segments: readonly string[], path: readonly string[]): Params | undefined {
  const params: Record<string, string> = {};
  for (const [index, segment] of segments.entries()) {
    if (segment.startsWith('*')) {
      params[segment.slice(1)] = path.slice(index).map(decodeSegment).join('/');
      return params;
    }
    const given = path[index];
    if (given === undefined) return undefined;
    if (segment.startsWith(':')) params[segment.slice(1)] = decodeSegment(given);
    else if (segment !== given) return undefined;
  }
  return segments.length === path.length ? params : undefined;
}

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    // A malformed escape such as `%zz` stays as it is and doesn't fail the request.
    return segment;
  }
}
