import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { Sig } from 'app/chains/Sig';
import { getAllChainConfigs, getChainConfigById } from 'app/chains/state/readChains';
import { $address, $decimals } from 'app/core/api/fields';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { keyValueStore } from 'app/platform/keyValueStore';
import { isSameChainId } from 'kits/chains';
import { z } from 'zod';
import { type CustomCollection, type CustomToken, portfolioMigration } from './portfolioSlice';

const OLD_ITEM = 'persist:complex';

/** The format in which older versions of the app stored the portfolio: lists as JSON strings within a JSON string. */
const $old = z.object({
  auxTokenList: z.unknown().optional(),
  customNFTList: z.unknown().optional(),
  ignoreList: z.unknown().optional(),
});

const $list = z
  .string()
  .transform(text => JSON.parse(text) as unknown)
  .pipe(z.object({ ids: z.array(z.union([z.string(), z.number()])), entities: z.looseObject({}) }));

const $entity = z.object({ ownerAddress: $address, data: z.looseObject({}) });

const text = z.string().optional().catch(undefined);

/** The ID of the asset's network. `undefined` if the wallet no longer has a network with this ID. */
const $network = z
  .union([z.string(), z.number()])
  .transform(String)
  .refine(id => getChainConfigById(id))
  .optional()
  .catch(undefined);

const $token = z.object({
  chainConfigId: $network,
  decimals: $decimals.transform(String).catch(''),
  symbol: text,
  name: text,
  logo: text,
});

const $collection = z.object({
  chainConfigId: $network,
  contractAddress: $address,
  tokenId: z.union([z.string(), z.number()]).transform(String),
  tokenType: z
    .string()
    .toLowerCase()
    .pipe(z.enum(['erc721', 'erc1155'])),
});

/** Reads the old key of an asset, such as "2020#0x…", or "2020#native_token" for a native coin. */
function readLegacyId(key: string) {
  const [chainId = '', contract] = key.split('#');
  if (contract === undefined) throw new Error(`"${key}" names no asset`);
  const isNative = contract.toLowerCase() === 'native_token';
  const address = isNative ? NativeTokenAddress : $address.parse(contract);
  const config =
    getChainConfigById(chainId) ??
    // Some chains exist only as a custom network.
    getAllChainConfigs({ includeCustom: true }).find(it => isSameChainId(it.chainId, chainId));
  if (!config) throw new Error('Chain config not found');
  return {
    address,
    isNative,
    configId: getChainConfigId(config),
    sigId: Sig.craftOn(config, address),
  };
}

export const convertLegacyId = (key: string): string => readLegacyId(key).sigId;

/**
 * Converts one of the old lists into records by owner and asset ID. Entries that can't be read are logged and left out.
 */
function convert<Asset>(
  stored: unknown,
  subject: string,
  toAsset: (value: unknown, key: string, owner: string) => Asset,
): Record<string, Record<string, Asset>> {
  const converted: Record<string, Record<string, Asset>> = {};
  const attempt = (read: () => void) => {
    try {
      read();
    } catch (error) {
      Log.error(`Failed to migrate ${subject} | error: `, error);
    }
  };
  attempt(() => {
    const { ids, entities } = $list.parse(stored);
    for (const id of ids) {
      if (entities[id] === undefined) continue;
      attempt(() => {
        const { ownerAddress: owner, data } = $entity.parse(entities[id]);
        converted[owner] ??= {};
        const assets = converted[owner];
        for (const [key, value] of Object.entries(data)) {
          attempt(() => {
            assets[convertLegacyId(key)] = toAsset(value, key, owner);
          });
        }
      });
    }
  });
  return converted;
}

function toCustomToken(value: unknown, key: string, account: string): CustomToken {
  const { address, sigId, configId } = readLegacyId(key);
  const { chainConfigId = configId, decimals, logo: logoUrl, ...names } = $token.parse(value);
  return {
    account,
    sigId,
    address,
    configId: chainConfigId,
    decimals,
    logoUrl,
    ...names,
  };
}

function toCustomCollection(value: unknown, key: string): CustomCollection {
  const { sigId, configId } = readLegacyId(key);
  const { tokenType: standard, chainConfigId = configId, ...rest } = $collection.parse(value);
  return { ...rest, standard, chainConfigId, sigId };
}

/** Deletes the old data after the migration. If that fails, the next start tries again. */
export const flushPersistedComplex = (): Promise<void> =>
  keyValueStore.remove(OLD_ITEM).catch(error => Log.error('Failed to remove old portfolio', error));

/** Newer data wins over old data. */
function merge<Asset>(
  old: Record<string, Record<string, Asset>>,
  now: Record<string, Record<string, Asset>>,
) {
  const owners = Object.keys({ ...old, ...now });
  return Object.fromEntries(owners.map(owner => [owner, { ...old[owner], ...now[owner] }]));
}

/**
 * Migrates the portfolio that an older version of the app stored. This is done once. Resolves with `true` after a
 * migration, `false` if there was no data or it failed, and `undefined` if the migration was done before.
 */
export const portfolioMigrateAction = typedCreateAsyncThunk(
  'portfolio/portfolioMigrateAction',
  async (_: undefined, { dispatch, getState }) => {
    try {
      // The old data is deleted only here, on a later start: by now the migrated data is certainly stored.
      if (getState().portfolio.complexMigrated) return void flushPersistedComplex();
      const stored = await keyValueStore.get(OLD_ITEM);
      if (stored === undefined) return false;
      const { auxTokenList, customNFTList, ignoreList } = $old.parse(JSON.parse(stored));
      const hidden = convert(ignoreList, 'ignore assets', (isHidden, key) => {
        // A chain's own coin is never hidden.
        return isHidden === true && !readLegacyId(key).isNative;
      });
      const now = getState().portfolio;
      dispatch(
        portfolioMigration({
          complexMigrated: true,
          customTokens: merge(
            convert(auxTokenList, 'custom tokens', toCustomToken),
            now.customTokens,
          ),
          customCollections: merge(
            convert(customNFTList, 'custom collections', toCustomCollection),
            now.customCollections,
          ),
          ignoreTokens: merge(hidden, now.ignoreTokens),
          ignoreCollections: merge(hidden, now.ignoreCollections),
        }),
      );
      // Refetches the lists on the screen, which don't contain the migrated data yet.
      dispatch(walletManagerApi.util.invalidateTags(['FungibleTokens', 'Collections']));
      return true;
    } catch (error) {
      Log.error('Failed to migrate portfolio | error: ', error);
      return false;
    }
  },
);
