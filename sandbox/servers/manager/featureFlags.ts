import { createCipheriv, createHash, randomBytes } from 'node:crypto';
import { json, Refusal } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';

const KEY_SUFFIX = '-kestrel-sandbox-flags';

/** The feature flags, enciphered for the client that asks. */
export function featureFlagRoutes(world: World): Routes {
  return {
    'GET /wallet-manager/v2/app': ({ query }) => {
      const client = query.get('user-agent');
      if (!client) throw new Refusal(400, 'The query names no "user-agent"');
      return json({ data: encipher(JSON.stringify(world.settings.flags), client) });
    },
  };
}

function encipher(text: string, client: string): string {
  const passphrase = (client.replace(/[/.]/g, '-') + KEY_SUFFIX).toLowerCase();
  const key = createHash('sha256').update(passphrase).digest();
  const vector = randomBytes(16);
  const cipher = createCipheriv('aes-256-cfb', key, vector);
  return Buffer.concat([vector, cipher.update(text, 'utf8'), cipher.final()]).toString('base64');
}
