import { getAddress, isAddress } from 'ethers';
import { z } from 'zod';
import { type Answer, json, Refusal, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import type { World } from '../World.ts';
import { describeAssets } from './transactions/describeAssets.ts';
import { inventHistory } from './transactions/inventHistory.ts';
import { Ledger, type MinedTransaction } from './transactions/Ledger.ts';
import { isPartOf } from './transactions/listEffects.ts';
import { toActivity } from './transactions/toActivity.ts';

const $account = z.string().refine(isAddress, 'No address').transform(getAddress);
const $list = z.object({
  /** Exactly one account. */
  addresses: z.tuple([$account]),
  /** The hash of the last transaction on the previous page. */
  cursor: z.string().nullish(),
});
const $limit = z.int().min(1).max(100).default(20);
const $ofChain = $list.extend({ chain_ids: z.tuple([z.number()]), limit_per_chain: $limit });
const $ofToken = $list.extend({ limit: $limit });

interface Question {
  readonly chainId: number;
  readonly account: string;
  readonly limit: number;
  readonly cursor?: string | null;
  /** Only transactions that moved this token. */
  readonly token?: string;
}

/** The transactions of accounts, newest first and in pages. */
export function activityRoutes(world: World): Routes {
  const ledgers = world.chains.map(chain => new Ledger(chain));

  const answer = async (question: Question, origin: string): Promise<Answer> => {
    const { chainId, account, limit, cursor } = question;
    const ledger = ledgers.find(({ chain }) => chain.plan.id === chainId);
    if (!ledger) return json({ data: { items: [], paging: {} } });

    const { activityDelayMs, pastActivities } = world.settings;
    const mined = await ledger.list(Date.now() - activityDelayMs);
    const past = inventHistory(ledger.chain.plan, account, pastActivities[account] ?? 0);
    const found = [...mined, ...past].filter(it => isWanted(it, question));

    const last = cursor ? found.findIndex(({ hash }) => hash === cursor) : -1;
    if (cursor && last < 0) throw new Refusal(400, 'No such page');
    const page = found.slice(last + 1, last + 1 + limit);
    const assets = await describeAssets(
      ledger.chain,
      page.flatMap(({ effects }) => effects),
      origin,
    );
    const isLastPage = last + 1 + limit >= found.length;
    return json({
      data: {
        items: page.map(it => toActivity(it, { account, chainId, assets })),
        paging: { cursor: isLastPage ? null : page.at(-1)?.hash },
      },
    });
  };

  return {
    'POST /proxy/v3/public/activities': request => {
      const { addresses, chain_ids, limit_per_chain, cursor } = readAs($ofChain, request);
      const [account, chainId] = [addresses[0], chain_ids[0]];
      return answer({ account, chainId, limit: limit_per_chain, cursor }, request.origin);
    },

    'POST /proxy/v3/public/:chainId/transfers/fungible/:token': (request, { chainId, token }) => {
      if (!isAddress(token)) throw new Refusal(400, 'No token');
      const { addresses, limit, cursor } = readAs($ofToken, request);
      const question = { account: addresses[0], chainId: Number(chainId), limit, cursor };
      return answer({ ...question, token: getAddress(token) }, request.origin);
    },
  };
}

/** A failed transaction is listed only for its sender. */
function isWanted(
  { call, isFailed, effects }: MinedTransaction,
  { account, token }: Question,
): boolean {
  const isSender = call.from.toLowerCase() === account.toLowerCase();
  if (isFailed && !isSender) return false;
  const own = effects.filter(effect => isPartOf(effect, account));
  if (token) return own.some(effect => effect.type === 'transfer' && effect.token === token);
  return isSender || own.length > 0;
}
