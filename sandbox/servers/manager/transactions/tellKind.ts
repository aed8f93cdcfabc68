import { getAddress, ZeroAddress } from 'ethers';
import { type CallFrame, type Effect, isPartOf } from './listEffects.ts';

const LABELS = {
  send: 'Send',
  receive: 'Receive',
  self: 'Send to self',
  swap: 'Swap',
  approve: 'Approve',
  generic: 'Contract call',
};

type Kind = keyof typeof LABELS;

/** The kind of a transaction from an account's point of view, and its label. */
export function tellKind(account: string, call: CallFrame, effects: readonly Effect[]) {
  const kind = findKind(account, call, effects);
  return { kind, label: LABELS[kind] };
}

function findKind(account: string, call: CallFrame, effects: readonly Effect[]): Kind {
  const own = effects.filter(effect => isPartOf(effect, account));
  const transfers = own.filter(it => it.type === 'transfer');
  if (!transfers.length) return own.length ? 'approve' : 'generic';
  if (transfers.every(it => it.from === it.to)) return 'self';
  const incoming = transfers.filter(it => it.to === account);
  const outgoing = transfers.filter(it => it.from === account);
  if (incoming.length && outgoing.length) return 'swap';
  if (getAddress(call.from) !== account) return incoming.length ? 'receive' : 'send';
  // If a contract moves assets during some other call, the call counts neither as sending nor as receiving.
  const isDirect =
    call.input === '0x' || outgoing.some(it => it.token === getAddress(call.to || ZeroAddress));
  return outgoing.length && isDirect ? 'send' : 'generic';
}
