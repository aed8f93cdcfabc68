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

/** A client for one running chain. */
export class Chain {
  readonly plan: ChainPlan;
  readonly #url: string;
  #start: unknown;
  #nextBaseFee: unknown;

  constructor(plan: ChainPlan, url: string) {
    this.plan = plan;
    this.#url = url;
  }

  /** Sends the text of a JSON-RPC request, single or batch, and returns the text of the response. */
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

  /** Calls many contracts in one request. Returns the first return value of each, in the order of the calls. */
  async read(calls: readonly ContractCall[]): Promise<unknown[]> {
    const data = encodeCalls(calls);
    const answer = (await this.call('eth_call', { to: MULTICALL3, data }, 'latest')) as string;
    const results = multicall.decodeFunctionResult('aggregate3', answer)[0] as [boolean, string][];
    return calls.map(({ abi, method }, index) => {
      const returned = results[index]?.[1] ?? '0x';
      return abi.decodeFunctionResult(method, returned)[0];
    });
  }

  /** Takes the snapshot that `rewind` restores. */
  async keepStart(): Promise<void> {
    this.#start = await this.call('evm_snapshot');
    const history = await this.call('eth_feeHistory', '0x1', 'latest', []);
    this.#nextBaseFee = (history as { baseFeePerGas: string[] }).baseFeePerGas.at(-1);
  }

  async rewind(): Promise<void> {
    // Otherwise transactions that wait for an earlier nonce would be mined during the next test.
    await this.call('anvil_dropAllTransactions');
    // A test may have paused mining.
    await this.call('evm_setAutomine', true);
    await this.call('evm_revert', this.#start);
    // `evm_revert` doesn't restore the next block's base fee.
    await this.call('anvil_setNextBlockBaseFeePerGas', this.#nextBaseFee);
    // `evm_revert` also sets the chain's clock back.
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
