/*
 * Checks the gas price that a request ends up with when `offerFees` has merged the chain's fees
 * with the user's and `pickFees` has chosen one by speed.
 */
import { type CustomParams, type FeeData, offerFees, pickFees } from './feeData';

const gas = (gasPrice: string) => ({ gasPrice });
const cap = (maxFeePerGas: string) => ({ maxFeePerGas, maxPriorityFeePerGas: '1' });
const chain = { slow: gas('90'), normal: gas('100'), fast: gas('110') };

/**
 * Without a slow fee, 90% of the normal fee is the limit, here 90. The reserved fee must lie
 * strictly above it, so 91 is used and 90 isn't.
 */
const ownNetwork = { normal: gas('100') };

// The third column is the expected price. Rows without a fourth use `chain`, and rows without a
// speed get the normal fee.
test.each<[string, CustomParams, string, FeeData?]>([
  ['the chain’s normal fee', {}, '100'],
  ['its own custom fee', { speed: 'custom', fees: gas('7') }, '7'],
  [
    'the normal fee if its custom fee is of the other fee type',
    { speed: 'custom', fees: cap('7') },
    '100',
  ],
  ['the reserved fee while it is above the slow fee', { reserved: gas('91') }, '91'],
  [
    'the reserved fee at the speed "custom" without a custom fee',
    { speed: 'custom', reserved: gas('91') },
    '91',
  ],
  [
    'the fee of the chosen speed instead of the reserved fee',
    { speed: 'fast', reserved: gas('91') },
    '110',
  ],
  ['the normal fee if the slow fee has reached the reserved fee', { reserved: gas('90') }, '100'],
  ['the normal fee if it has fallen below the reserved fee', { reserved: gas('101') }, '100'],
  ['the reserved fee on a network without a slow fee', { reserved: gas('91') }, '91', ownNetwork],
  [
    'the normal fee on a network without a slow fee if the reserved fee is 10% lower',
    { reserved: gas('90') },
    '100',
    ownNetwork,
  ],
])('a request pays %s', (_what, customParams, gasPrice, fees = chain) => {
  expect(pickFees(offerFees(fees, customParams), customParams.speed)).toMatchObject({ gasPrice });
});
