/** A transaction as it is put together, shown and sent. Amounts are wei as decimal text. */
export interface TxRequest {
  chainId: number;
  from: string;
  /** The recipient, or the contract that is called. */
  to: string;
  value?: string;
  data?: string;
  gasLimit?: string;
  gasPrice?: string;
  maxFeePerGas?: string;
  maxPriorityFeePerGas?: string;
  nonce?: number;
}

/** One that lacks nothing: what the user sees is what is signed. */
export type CompleteTxRequest = TxRequest & Required<Pick<TxRequest, 'gasLimit' | 'nonce'>>;
