import { request } from 'node:http';
import { Interface } from 'ethers';
import { type ChainPlan, MULTICALL3 } from './worldMap.ts';

export interface ContractCall {
  readonly target: string;
  readonly abi: Interface;
  readonly method: string;
  readonly args?: readonly unknown[];
}

const multicall = new Interface([
  'function aggregate3((address target, bool allowFailure, bytes callData)[] calls) payable returns ((bool success, bytes returnData)[] returnData)',
]);

/** One running chain, as the sandbox's servers see it. */
export class Chain {
  readonly plan: ChainPlan;
  readonly #url: string;
  #start: unknown;
  #nextBaseFee: unknown;

  constructor(plan: ChainPlan, url: string) {
    this.plan = plan;
    this.#url = url;
  }

  /** Passes the text of a JSON-RPC request, single or batch, to the chain and gives back its answer's text. */
  post(body: string): Promise<string> {
    return new Promise((resolve, reject) => {
      const headers = { 'content-type': 'application/json' };
      const call = request(this.#url, { method: 'POST', headers }, answer => {
        const chunks: Buffer[] = [];
        answer.on('data', chunk => chunks.push(chunk));
        answer.on('end', () => resolve(Buffer.concat(chunks).toString()));
        answer.on('error', reject);
      });
      call.on('error', reject);
      call.end(body);
    });
  }

  async call(method: string, ...params: readonly unknown[]): Promise<unknown> {
    const answer = JSON.parse(
      await this.post(JSON.stringify({ jsonrpc: '2.0', id: 1, method, params })),
    ) as { result?: unknown; error?: { message: string } };
    if (answer.error) throw new Error(`${method}: ${answer.error.message}`);
    return answer.result;
  }

  /** Reads many contracts at once, each answer by its call's place. */
  async read(calls: readonly ContractCall[]): Promise<unknown[]> {
    const data = encodeCalls(calls);
    const answer = (await this.call('eth_call', { to: MULTICALL3, data }, 'latest')) as string;
    const results = multicall.decodeFunctionResult('aggregate3', answer)[0] as [boolean, string][];
    return calls.map(({ abi, method }, index) => {
      const returned = results[index]?.[1] ?? '0x';
      return abi.decodeFunctionResult(method, returned)[0];
    });
  }

  /** Makes the present state the one that `rewind` goes back to. */
  async keepStart(): Promise<void> {
    this.#start = await this.call('evm_snapshot');
    const history = await this.call('eth_feeHistory', '0x1', 'latest', []);
    this.#nextBaseFee = (history as { baseFeePerGas: string[] }).baseFeePerGas.at(-1);
  }

  async rewind(): Promise<void> {
    // What still waits for an earlier nonce would be mined after the first transaction of the next test.
    await this.call('anvil_dropAllTransactions');
    // A test may have held up the mining.
    await this.call('evm_setAutomine', true);
    await this.call('evm_revert', this.#start);
    // Going back leaves the price of the next block as it was.
    await this.call('anvil_setNextBlockBaseFeePerGas', this.#nextBaseFee);
    // Going back sets the chain's clock back too.
    await this.call('evm_setTime', Math.floor(Date.now() / 1000));
    await this.keepStart();
  }
}

/** The data of one call to Multicall3 that makes all the given calls, or none of them. */
export function encodeCalls(calls: readonly ContractCall[]): string {
  return multicall.encodeFunctionData('aggregate3', [
    calls.map(({ target, abi, method, args = [] }) => ({
      target,
      allowFailure: false,
      callData: abi.encodeFunctionData(method, args),
    })),
  ]);
}
