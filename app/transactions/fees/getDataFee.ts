import { getProvider } from 'app/chains/providers/getProvider';
import type { TxRequest } from '../requests/TxRequest';

/**
 * OP Mainnet, Base, Unichain, World Chain, Soneium, Mode, Ink, Blast and Zora, and the test networks of the first two.
 * Besides the gas fee, they charge an L1 data fee for the bytes of a transaction. They reject a transaction if the
 * sender can't pay both.
 */
const ROLLUPS = [10, 8453, 130, 480, 1868, 34443, 57073, 81457, 7777777, 11155420, 84532];

/** The GasPriceOracle contract, which returns the L1 data fee. It has the same address on all these chains. */
const ORACLE = '0x420000000000000000000000000000000000000F';

/**
 * Typical values. They are part of the transaction's bytes, so the L1 data fee depends on them, but the final ones
 * aren't known yet.
 */
const USUAL = { nonce: 1000, gasLimit: 100_000, maxFeePerGas: 1e9, maxPriorityFeePerGas: 1e6 };

/** The L1 data fee of a transaction, in wei. 0 if the chain has none or doesn't respond. */
export async function getDataFee({ chainId, to, value, data }: TxRequest): Promise<string> {
  if (!ROLLUPS.includes(chainId)) return '0';
  try {
    const { Interface, Transaction } = await import('ethers');
    // A transaction that creates a contract has no recipient.
    const sent = Transaction.from({ ...USUAL, chainId, to: to || null, value, data });
    const oracle = new Interface(['function getL1Fee(bytes) view returns (uint256)']);
    const question = oracle.encodeFunctionData('getL1Fee', [sent.unsignedSerialized]);
    const answer = await getProvider({ chainId }).call({ to: ORACLE, data: question });
    return String(oracle.decodeFunctionResult('getL1Fee', answer)[0]);
  } catch (error) {
    Log.error('getDataFee', error);
    return '0';
  }
}
