import type { SandboxRequest } from './answers.ts';

export interface RecordedRequest {
  readonly method: string;
  /** The path and the query. */
  readonly url: string;
  readonly headers: SandboxRequest['headers'];
  readonly body: string;
}

const KEPT_REQUESTS = 10_000;

/** The latest requests. A mark is the number of requests that came before it. */
export class RequestLog {
  #kept: RecordedRequest[] = [];
  #forgotten = 0;

  add({ method, path, query, headers, body }: SandboxRequest): void {
    const search = query.size ? `?${query}` : '';
    this.#kept.push({ method, url: path + search, headers, body });
    if (this.#kept.length <= KEPT_REQUESTS) return;
    this.#kept.shift();
    this.#forgotten++;
  }

  get mark(): number {
    return this.#forgotten + this.#kept.length;
  }

  since(mark: number): readonly RecordedRequest[] {
    return this.#kept.slice(Math.max(0, mark - this.#forgotten));
  }
}
