/*
 * Talks to Google Drive's REST API with one access token and checks the shape of its JSON answers.
 * Listing, reading, deleting and uploading all go through one private request method, which adds
 * the token, sets the time limit and turns an error status into a `DriveError`. The token stays
 * the same for the client's whole life, so a caller that gets a 401 needs a new client.
 */
import { withinTime } from 'kits/withinTime';
import { z } from 'zod';

const LIMIT_MS = 60_000;
// Separates the parts of an upload. No line of a JSON text begins with it.
const BOUNDARY = 'kestrel-backup';

const $file = z.object({ id: z.string(), name: z.string() });
const $page = z.object({ files: z.array($file), nextPageToken: z.string().optional() });

type DriveFile = z.infer<typeof $file>;

/** An error response of Google Drive. The message is its body. */
export class DriveError extends Error {
  readonly status: number;

  constructor(status: number, body: string) {
    super(body);
    this.status = status;
  }
}

/** The app's hidden folder in the user's Google Drive, by its REST API. */
export class DriveClient {
  readonly #accessToken: string;
  readonly #url: string;

  constructor(url: string, accessToken: string) {
    this.#url = url;
    this.#accessToken = accessToken;
  }

  async list(): Promise<DriveFile[]> {
    const files: DriveFile[] = [];
    let pageToken: string | undefined;
    do {
      const query = new URLSearchParams({
        spaces: 'appDataFolder',
        q: 'trashed = false',
        fields: 'nextPageToken, files(id, name)',
        pageSize: '100',
        ...(pageToken && { pageToken }),
      });
      const page = $page.parse(JSON.parse(await this.#fetch(`/drive/v3/files?${query}`)));
      files.push(...page.files);
      // Without a token in the answer, the loop ends. A page holds at most 100 files, so 101 files
      // take a second request that carries the first page's token.
      pageToken = page.nextPageToken;
    } while (pageToken);
    return files;
  }

  read(id: string): Promise<string> {
    return this.#fetch(`/drive/v3/files/${encodeURIComponent(id)}?alt=media`);
  }

  async remove(id: string): Promise<void> {
    await this.#fetch(`/drive/v3/files/${encodeURIComponent(id)}`, { method: 'DELETE' });
  }

  async create(name: string, text: string): Promise<DriveFile> {
    const part = (type: string, content: string) =>
      `--${BOUNDARY}\r\nContent-Type: ${type}; charset=UTF-8\r\n\r\n${content}\r\n`;
    const metadata = JSON.stringify({ name, parents: ['appDataFolder'] });
    const body = `${part('application/json', metadata)}${part('text/plain', text)}--${BOUNDARY}--`;
    const headers = { 'content-type': `multipart/related; boundary=${BOUNDARY}` };
    // Ask for both fields: `$file` rejects an answer that lacks one.
    const path = '/upload/drive/v3/files?uploadType=multipart&fields=id,name';
    return $file.parse(JSON.parse(await this.#fetch(path, { method: 'POST', headers, body })));
  }

  #fetch(path: string, request: RequestInit = {}): Promise<string> {
    return withinTime(LIMIT_MS, async signal => {
      const answer = await fetch(this.#url + path, {
        ...request,
        headers: { ...request.headers, authorization: `Bearer ${this.#accessToken}` },
        signal,
      });
      // The body is read before the status is checked, as `GoogleDriveStore` searches the error's
      // message for the cause of a 403.
      const text = await answer.text();
      if (!answer.ok) throw new DriveError(answer.status, text);
      return text;
    });
  }
}
