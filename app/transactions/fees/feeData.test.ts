import { type CustomParams, type FeeData, offerFees, pickFees } from './feeData';

const gas = (gasPrice: string) => ({ gasPrice });
const cap = (maxFeePerGas: string) => ({ maxFeePerGas, maxPriorityFeePerGas: '1' });
const chain = { slow: gas('90'), normal: gas('100'), fast: gas('110') };

const ownNetwork = { normal: gas('100') };

test.each<[string, CustomParams, string, FeeData?]>([
  ['the chain’s normal fee', {}, '100'],
  ['the one that was typed for it', { speed: 'custom', fees: gas('7') }, '7'],
  ['none that was typed for chains of the other kind', { speed: 'custom', fees: cap('7') }, '100'],
  ['what was kept back for it, while that is more than slow', { reserved: gas('91') }, '91'],
  ['the same with another nonce', { speed: 'custom', reserved: gas('91') }, '91'],
  ['another speed all the same', { speed: 'fast', reserved: gas('91') }, '110'],
  ['the present fee when that has risen by much', { reserved: gas('90') }, '100'],
  ['the present fee when that has fallen', { reserved: gas('101') }, '100'],
  ['what was kept back, where there is no slow fee', { reserved: gas('91') }, '91', ownNetwork],
  ['the present fee there after a big rise', { reserved: gas('90') }, '100', ownNetwork],
])('a request pays %s', (_what, customParams, gasPrice, fees = chain) => {
  expect(pickFees(offerFees(fees, customParams), customParams.speed)).toMatchObject({ gasPrice });
});
