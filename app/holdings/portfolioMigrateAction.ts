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

/** What the app's earlier generation stored: lists as texts within a text. */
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

/** The network's name of then, if it is still one. */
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

/** Under which asset an old key is kept now: "2020#0x…", or "2020#native_token" for a chain's own coin. */
function readLegacyId(key: string) {
  const [chainId = '', contract] = key.split('#');
  if (contract === undefined) throw new Error(`"${key}" names no asset`);
  const isNative = contract.toLowerCase() === 'native_token';
  const address = isNative ? NativeTokenAddress : $address.parse(contract);
  const config =
    getChainConfigById(chainId) ??
    // Some chains are known by a network of the user's own only.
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
 * Reads one of the lists, by owner and then by the asset's id. What can't be read costs itself only, and is
 * told to the log.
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

/** Removes what was taken over. Whatever stays is removed at the next start. */
export const flushPersistedComplex = (): Promise<void> =>
  keyValueStore.remove(OLD_ITEM).catch(error => Log.error('Failed to remove old portfolio', error));

/** What was set since stays. */
function merge<Asset>(
  old: Record<string, Record<string, Asset>>,
  now: Record<string, Record<string, Asset>>,
) {
  const owners = Object.keys({ ...old, ...now });
  return Object.fromEntries(owners.map(owner => [owner, { ...old[owner], ...now[owner] }]));
}

/**
 * Takes over what the app's earlier generation stored of the portfolio, once. Answers whether there was
 * anything, and nothing when that is done already.
 */
export const portfolioMigrateAction = typedCreateAsyncThunk(
  'portfolio/portfolioMigrateAction',
  async (_: undefined, { dispatch, getState }) => {
    try {
      // Only now it is certain that what was taken over is stored.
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
      // The lists on the screen were made without it.
      dispatch(walletManagerApi.util.invalidateTags(['FungibleTokens', 'Collections']));
      return true;
    } catch (error) {
      Log.error('Failed to migrate portfolio | error: ', error);
      return false;
    }
  },
);
