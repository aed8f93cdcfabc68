import { openTestStore } from 'app/shell/store/openTestStore';
import { Interface, MaxUint256 } from 'ethers';
import { ALICE, MALLORY } from '../../../sandbox/chains/worldMap.ts';
import { readTokenCall } from './readTokenCall';

const token = new Interface([
  'function transfer(address, uint256)',
  'function approve(address, uint256)',
  'function setApprovalForAll(address, bool)',
]);
const thief = MALLORY.toLowerCase();
const exposed = { exposures: [{ address: thief }] };

beforeAll(async () => void (await openTestStore()));

test.each([
  ['a transfer', token.encodeFunctionData('transfer', [MALLORY, 5n]), { recipient: thief }],
  ['an approval', token.encodeFunctionData('approve', [MALLORY, MaxUint256]), exposed],
  ['all pieces', token.encodeFunctionData('setApprovalForAll', [MALLORY, true]), exposed],
  [
    'an approval in disguise',
    `0x095EA7B3${'f'.repeat(24)}${thief.slice(2)}${'f'.repeat(64)}00`,
    exposed,
  ],
  ['a call of something else', '0x12345678', undefined],
])('tells who gets what by %s', (_what, data, expected) => {
  const told = readTokenCall({ chainId: 2020, from: ALICE, to: ALICE, data });
  if (expected) expect(told).toMatchObject(expected);
  else expect(told).toBeUndefined();
});
