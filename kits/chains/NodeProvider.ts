import { type JsonRpcPayload, JsonRpcProvider, type JsonRpcResult, Network } from 'ethers';
import { askNode, type ChainNode } from './askNode';

/**
 * The EVM library's provider of one chain; requests that are made together go out as one batch.
 * The library gets neither the node's address, which its errors would quote, nor its own settings
 * of known networks, which ask third parties for fees.
 */
export class NodeProvider extends JsonRpcProvider {
  readonly #node: ChainNode;
  #takesBatches = true;

  constructor(node: ChainNode) {
    const network = new Network(`chain ${node.chainId}`, node.chainId);
    super(undefined, network, {
      staticNetwork: network,
      // A cached nonce or balance is wrong right after a transaction.
      cacheTimeout: -1,
      // What is asked at once is one batch; a wait for more would slow every single read down.
      batchStallTime: 0,
    });
    this.#node = node;
  }

  override async _send(payload: JsonRpcPayload | JsonRpcPayload[]): Promise<JsonRpcResult[]> {
    if (!Array.isArray(payload)) return [await this.#ask(payload)];
    if (this.#takesBatches) {
      const answer = await askNode(this.#node, payload);
      if (Array.isArray(answer)) return answer;
      // Some nodes know no batches and answer all of it with one error.
      this.#takesBatches = false;
    }
    return Promise.all(payload.map(single => this.#ask(single)));
  }

  async #ask(payload: JsonRpcPayload): Promise<JsonRpcResult> {
    return (await askNode(this.#node, payload)) as JsonRpcResult;
  }
}
