/*
 * Tests the fee form as a chain of pure functions: a form is opened from a proposal, changed by
 * typing or by choosing a speed, then read back as shown fields or as the parameters to submit.
 * The proposal is passed anew at each step, so a test can swap it midway to imitate a chain whose
 * fees or nonce have moved. The fixtures hold fees in wei, while typed and shown fees are in gwei
 * and totals in whole coins.
 */
import { type CustomParams, type FeeData, GasSpeed } from '../feeData';
import {
  chooseSpeed,
  editFee,
  type FeeForm,
  type FieldName,
  openFeeForm,
  type Proposal,
  readForm,
  toCustomParams,
} from './feeForm';

const { SLOW, NORMAL, FAST, CUSTOM } = GasSpeed;
/**
 * At the normal price of 1 gwei, 21000 gas costs 21000 gwei, or 0.000021 coins. That is the total
 * expected below wherever an edit of the legacy form is ignored.
 */
const request = { gasLimit: '21000', nonce: 7 };

const propose = (feeData: FeeData, changes = {}): Proposal => ({
  feeData,
  request: { ...request, ...changes },
});
const legacy = propose({
  slow: { gasPrice: '900000000' },
  normal: { gasPrice: '1000000000' },
  fast: { gasPrice: '1100000000' },
  custom: { gasPrice: '1000000000' },
});
/**
 * The first argument is the whole cap including the tip, but the form shows the two apart: a cap
 * of 32 gwei with a tip of 2 gives a `maxBaseFee` of 30.
 */
const cap = (wei: string, tip: string) => ({ maxFeePerGas: wei, maxPriorityFeePerGas: tip });
/**
 * The odd 1 wei in the fast cap makes the highest recommended base fee 40.000000001 gwei, so that
 * 40.000000002 tests the limit to the last digit.
 */
const eip1559 = propose({
  slow: cap('21000000000', '1000000000'),
  normal: cap('32000000000', '2000000000'),
  fast: cap('43000000001', '3000000000'),
  custom: cap('32000000000', '2000000000'),
});

const open = (proposal: Proposal, customParams: CustomParams = {}) =>
  openFeeForm(proposal, customParams);
/**
 * Each text replaces the whole content of its field, and each edit works on the form that the
 * previous one returned.
 */
const type = (form: FeeForm, proposal: Proposal, texts: Partial<Record<FieldName, string>>) =>
  Object.entries(texts).reduce(
    (last, [name, text]) => editFee(last, name as FieldName, text, proposal),
    form,
  );
const values = (form: FeeForm, proposal: Proposal) =>
  readForm(form, proposal).fields.map(({ value }) => value);

// The columns after the proposal are the typed texts, the shown values in field order and the
// total. For a cap of 30 and a tip of 2, the total is 32 × 21000 = 672000 gwei, or 0.000672 coins.
test.each([
  ['a decimal comma', legacy, { gasPrice: '1,5' }, ['1.5', '21000', '7'], '0.0000315'],
  ['Arabic digits', legacy, { gasPrice: '١٫٥', nonce: '٨' }, ['1.5', '21000', '8'], '0.0000315'],
  ['Indian digit grouping', legacy, { gasLimit: '1,00,000' }, ['1', '100000', '7'], '0.0001'],
  ['an exponent, which is ignored', legacy, { gasLimit: '1e18' }, ['1', '21000', '7'], '0.000021'],
  [
    'a comma that may separate decimals, which is ignored',
    legacy,
    { gasLimit: '21,000' },
    ['1', '21000', '7'],
    '0.000021',
  ],
  ['a decimal point alone', legacy, { gasPrice: '.' }, ['0.', '21000', '7'], '0'],
  [
    'a fee with all digits down to 1 wei',
    legacy,
    { gasPrice: '1.000000001' },
    ['1.000000001', '21000', '7'],
    '0.000021000000021',
  ],
  [
    'a fraction of a wei, which is ignored',
    legacy,
    { gasPrice: '1.0000000001' },
    ['1', '21000', '7'],
    '0.000021',
  ],
  [
    'half a unit of gas, which is ignored',
    legacy,
    { gasLimit: '21000.5' },
    ['1', '21000', '7'],
    '0.000021',
  ],
  ['a negative nonce, which is ignored', legacy, { nonce: '-1' }, ['1', '21000', '7'], '0.000021'],
  [
    'a fee cap and a tip',
    eip1559,
    { maxBaseFee: '30', minerTip: '2' },
    ['30', '2', '21000', '7'],
    '0.000672',
  ],
  ['an empty fee cap', eip1559, { maxBaseFee: '' }, ['', '2', '21000', '7'], '0'],
])('the fee form after typing %s', (_what, proposal, texts, expected, total) => {
  const form = type(open(proposal), proposal, texts);
  expect(values(form, proposal)).toEqual(expected);
  expect(readForm(form, proposal).total).toBe(total);
});

test('the total includes the L1 data fee', () => {
  // The data fee is in wei: 21000 gwei of gas plus 5000 gwei make 26000 gwei, or 0.000026 coins.
  const proposal = { ...legacy, dataFee: '5000000000000' };
  expect(readForm(open(proposal), proposal).total).toBe('0.000026');
});

test('a second decimal point in a fee is ignored', () => {
  const form = type(open(eip1559), eip1559, { minerTip: '1.234567' });
  for (const minerTip of ['1.234.567', '1.234,567', '1.23.4567'])
    expect(type(form, eip1559, { minerTip })).toEqual(form);
  // Index 1 is the tip, which follows the base fee. Moving the single point is a normal edit and
  // must still work.
  expect(values(type(form, eip1559, { minerTip: '1234.567' }), eip1559)[1]).toBe('1234.567');
});

// The last two columns are independent: a gas price of 0 is both invalid and "tooLow". The limits
// themselves give no warning, so 1.1, the fast price, passes. With `cap('5', '5')` the chain's own
// base fee is 5 − 5 = 0, which makes a typed 0 valid.
test.each<[FieldName, string, Proposal, boolean, string | undefined]>([
  ['gasPrice', '0', legacy, false, 'tooLow'],
  ['gasPrice', '.', legacy, false, 'tooLow'],
  ['gasPrice', '0', propose({ normal: { gasPrice: '0' } }), true, undefined],
  ['gasPrice', '0.9', legacy, true, undefined],
  ['gasPrice', '1.1', legacy, true, undefined],
  ['gasPrice', '10', legacy, true, 'tooHigh'],
  ['maxBaseFee', '9', eip1559, true, 'tooLow'],
  ['maxBaseFee', '40.000000002', eip1559, true, 'tooHigh'],
  ['maxBaseFee', '0', eip1559, false, 'tooLow'],
  ['maxBaseFee', '0', propose({ normal: cap('5', '5'), custom: cap('5', '5') }), true, undefined],
  ['minerTip', '0', eip1559, true, undefined],
  ['gasLimit', '0', legacy, false, 'tooLow'],
  ['gasLimit', '', legacy, false, undefined],
  ['gasLimit', '100000', legacy, true, 'tooHigh'],
  ['nonce', '0', legacy, true, 'tooLow'],
  ['nonce', '6', { ...legacy, waiting: [6] }, true, undefined],
  ['nonce', '', legacy, false, undefined],
  ['nonce', '8', legacy, true, 'tooHigh'],
])('validates the %s "%s"', (name, text, proposal, isValid, warning) => {
  const form = readForm(type(open(proposal), proposal, { [name]: text }), proposal);
  expect(form.fields.find(field => field.name === name)).toMatchObject({ isValid, warning });
  // Only one field was edited and the others hold valid proposed values, so the whole form is as
  // valid as that field.
  expect(form.isValid).toBe(isValid);
});

test('an edit starts a custom fee from the shown values, and it is kept while another speed is chosen', () => {
  const fast = chooseSpeed(open(legacy), FAST, legacy);
  expect(values(fast, legacy)).toEqual(['1.1', '21000', '7']);
  const custom = type(fast, legacy, { gasLimit: '30000' });
  expect([custom.speed, ...values(custom, legacy)]).toEqual([CUSTOM, '1.1', '30000', '7']);
  // The slow speed hides the edited gas limit without deleting it, which is why "custom" can bring
  // back 30000 afterwards.
  const slow = chooseSpeed(custom, SLOW, legacy);
  expect(values(slow, legacy)).toEqual(['0.9', '21000', '7']);
  expect(values(chooseSpeed(slow, CUSTOM, legacy), legacy)).toEqual(['1.1', '30000', '7']);
});

// In the first row no custom values exist yet, so the fee comes from `firstSpeed`. In the second,
// the nonce 0 must not be taken for a missing one.
test.each<[string, CustomParams, string[]]>([
  ['the fee of a speed', { speed: FAST }, ['1.1', '21000', '7']],
  ['a custom fee', { speed: CUSTOM, gasLimit: '50000', nonce: 0 }, ['1', '50000', '0']],
])('"custom" begins with %s that was chosen before', (_what, chosen, expected) => {
  const slow = chooseSpeed(open(legacy, chosen), SLOW, legacy);
  expect(values(chooseSpeed(slow, CUSTOM, legacy), legacy)).toEqual(expected);
});

test('new values of the chain replace only values that the user hasn’t edited', () => {
  const later = propose({ ...legacy.feeData, fast: { gasPrice: '2000000000' } }, { nonce: 8 });
  const fast = open(legacy, { speed: FAST });
  expect(values(fast, later)).toEqual(['2', '21000', '8']);
  expect(toCustomParams(fast, later)).toEqual({ speed: FAST });

  // This edit copies the fast price of 1.1 into the custom values, so the later 2 no longer
  // reaches it. The nonce wasn't edited and still follows the proposal to 8. The leading zero
  // stays while typing and goes on submitting.
  const custom = type(fast, legacy, { gasLimit: '030000' });
  expect(values(custom, later)).toEqual(['1.1', '030000', '8']);
  expect(toCustomParams(custom, later)).toEqual({
    speed: CUSTOM,
    fees: { gasPrice: '1100000000' },
    gasLimit: '30000',
  });
  expect(toCustomParams(type(custom, later, { nonce: '0' }), later)).toMatchObject({ nonce: 0 });
});

test('choosing a speed keeps a typed nonce only if a pending payment has it', () => {
  const proposal = { ...legacy, waiting: [6] };
  const choose = (nonce: string) =>
    chooseSpeed(type(open(proposal), proposal, { nonce }), FAST, proposal);
  expect(values(choose('6'), proposal)).toEqual(['1.1', '21000', '6']);
  const chosen = toCustomParams(choose('6'), proposal);
  expect(chosen).toEqual({ speed: FAST, nonce: 6 });
  // Reopening must store the nonce among the custom values even though the speed is "fast", or the
  // next edit would lose it.
  const reopened = open(proposal, chosen);
  expect(values(reopened, proposal)).toEqual(['1.1', '21000', '6']);
  const edited = type(reopened, proposal, { gasPrice: '2' });
  expect(values(edited, proposal)).toEqual(['2', '21000', '6']);
  for (const nonce of ['5', '8']) {
    expect(toCustomParams(choose(nonce), proposal)).toEqual({ speed: FAST });
  }
});

test('a custom fee has the fee type that the chain uses now', () => {
  const form = type(open(eip1559), eip1559, { maxBaseFee: '30.000000001', minerTip: '0' });
  expect(toCustomParams(form, eip1559).fees).toEqual(cap('30000000001', '0'));
  // The typed base fee and tip don't apply to a legacy chain, so the price falls back to the
  // proposal's own 1 gwei.
  expect(toCustomParams(form, legacy).fees).toEqual({ gasPrice: '1000000000' });
});

test('a speed that the chain no longer offers is replaced by the normal one', () => {
  const { normal, custom } = legacy.feeData;
  const form = open(propose({ normal, custom }), { speed: FAST });
  expect(form.speed).toBe(NORMAL);
});
