/*
 * Builds a made-up history for an account by repeating rounds of eight kinds of transaction, such
 * as payments, a swap, an approval and a failed transfer. The result depends only on the arguments
 * and the start time of the process, so repeated calls within one process agree. The entries have
 * the same shape as those of the Ledger and can be used alongside them.
 */
import { dataSlice, getAddress, id, ZeroAddress } from 'ethers';
import type { ChainPlan } from '../../../chains/worldMap.ts';
import type { MinedTransaction } from './Ledger.ts';

/** Earlier than every block of the sandbox's chains. */
const END_SECONDS = Math.floor(performance.timeOrigin / 1000);
const SECONDS_BETWEEN = 5 * 3600;
const GAS = { used: 21_000n, limit: 30_000n, price: 2_000_000_000n, baseFee: 1_000_000_000n };
const SOME_CALL = '0xfeedf00d';

/**
 * Holds only what differs between the kinds. The final map adds the rest, with defaults for input
 * and isFailed.
 */
interface Invention extends Pick<MinedTransaction, 'effects'> {
  readonly from: string;
  readonly to: string;
  readonly input?: string;
  readonly isFailed?: boolean;
}

/** Invents transactions of an account, newest first. They are on no chain, and their kinds take turns. */
export function inventHistory(plan: ChainPlan, account: string, count: number): MinedTransaction[] {
  const token = getAddress(plan.erc20s[0]?.address ?? ZeroAddress);

  const inventRound = (round: number): Invention[] => {
    // The last 20 bytes of a hash serve as the address. The remainder makes the other parties
    // repeat after 40 rounds.
    const other = getAddress(dataSlice(id(`${round % 40}`), 12));
    // Grows with each round: round 0 moves 1230000 token units, round 1 moves 2460000. Coin
    // amounts are 10 ** 10 times larger.
    const amount = BigInt(round + 1) * 1_230_000n;
    const coins = { type: 'transfer', token: ZeroAddress, amount: amount * 10n ** 10n } as const;
    const tokens = { type: 'transfer', token, amount } as const;
    const [out, back] = [
      { from: account, to: other },
      { from: other, to: account },
    ];
    return [
      { ...out, input: '0x', effects: [{ ...coins, ...out }] },
      { from: other, to: token, effects: [{ ...tokens, ...back }] },
      { from: account, to: token, effects: [{ ...tokens, ...out }] },
      {
        ...out,
        effects: [
          { ...tokens, ...out },
          { ...coins, ...back },
        ],
      },
      {
        from: account,
        to: token,
        effects: [{ type: 'approval', token, owner: account, spender: other, amount }],
      },
      { ...back, input: '0x', effects: [{ ...coins, ...back }] },
      { ...out, effects: [] },
      { from: account, to: token, effects: [{ ...tokens, ...out, amount: 0n }], isFailed: true },
    ];
  };

  // A count of 10 needs two rounds, and the slice below cuts their 16 entries to 10. The 8 must
  // match the number of entries in a round.
  const rounds = Array.from({ length: Math.ceil(count / 8) }, (_, round) => inventRound(round));
  return rounds
    .flat()
    .slice(0, count)
    .map(({ from, to, input = SOME_CALL, isFailed = false, effects }, index) => {
      // The 40 digits of the address and these 24 make a full 32-byte hash. On chain 1, index 5
      // gives 1000005, or f4245 in hex. Chains can't collide while the index stays below a
      // million.
      const place = (plan.id * 1_000_000 + index).toString(16).padStart(24, '0');
      const hash = account.toLowerCase() + place;
      // Index 0 is the newest, so it gets the highest nonce, equal to count, and the latest
      // timestamp. The last entry gets nonce 1.
      return {
        hash,
        index: 0,
        nonce: count - index,
        call: { type: 'CALL', from, to, input },
        isFailed,
        effects,
        block: { number: 0, hash, timestamp: END_SECONDS - index * SECONDS_BETWEEN },
        gas: GAS,
      };
    });
}
