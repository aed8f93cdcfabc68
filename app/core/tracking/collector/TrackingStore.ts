import type { KeyValueStore } from 'app/platform/keyValueStore/types';
import { z } from 'zod';

const $config = z.object({
  /** Sent to the collector as authorization. While it is empty, no events are sent. */
  apiKey: z.string().default(''),
  /** The permanent id of this installation. */
  userId: z.string().optional(),
  sessionId: z.string().default(''),
  /** Seconds after which a session ends by itself. */
  sessionTimeout: z.number().optional(),
});

const $data = z.object({
  /** The last event that the collector has received. The next events refer to it. */
  latestEvent: z.string().optional(),
  /** Milliseconds since the epoch. Only set if sessions have a timeout. */
  sessionCreatedAt: z.number().optional(),
});

export type TrackingConfig = z.output<typeof $config>;
export type TrackingData = z.output<typeof $data>;

const CONFIG_KEY = 'tracking_config_key';
const DATA_KEY = 'tracking_data_key';

/** What the collector's client stores between launches. */
export class TrackingStore {
  readonly #items: KeyValueStore;
  #config: TrackingConfig = $config.parse({});
  #data: TrackingData = {};

  constructor(items: KeyValueStore) {
    this.#items = items;
  }

  /** Reads the stored records. A record that can't be read counts as missing. */
  async initialStore(): Promise<void> {
    const [config, data] = await Promise.all([
      this.#items.get(CONFIG_KEY),
      this.#items.get(DATA_KEY),
    ]);
    this.#config = readAs($config, config) ?? this.#config;
    this.#data = readAs($data, data) ?? this.#data;
  }

  getConfig(): TrackingConfig {
    return this.#config;
  }

  setConfig(config: TrackingConfig): void {
    this.#config = config;
    this.#items.set(CONFIG_KEY, JSON.stringify(config)).catch(logFailure);
  }

  getData(): TrackingData {
    return this.#data;
  }

  setData(data: TrackingData): void {
    this.#data = data;
    this.#items.set(DATA_KEY, JSON.stringify(data)).catch(logFailure);
  }

  clearAll(): void {
    this.#config = $config.parse({});
    this.#data = {};
    for (const key of [CONFIG_KEY, DATA_KEY]) this.#items.remove(key).catch(logFailure);
  }
}

function readAs<Schema extends z.ZodType>(schema: Schema, text = ''): z.output<Schema> | undefined {
  try {
    return schema.parse(JSON.parse(text));
  } catch {
    return undefined;
  }
}

const logFailure = (error: unknown) => Log.error('TrackingStore', error);
