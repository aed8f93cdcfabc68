import { BigNumber } from 'bignumber.js';
import type { CompleteTxRequest } from '../../requests/TxRequest';
import {
  type CustomParams,
  type FeeData,
  type FeeRecord,
  GasFeeType,
  GasSpeed,
  getFeeType,
  gweiToWei,
  weiToGwei,
} from '../feeData';

export const FEE_FIELDS = {
  [GasFeeType.LEGACY]: ['gasPrice'],
  [GasFeeType.EIP1559]: ['maxBaseFee', 'minerTip'],
} as const;

export type FeeField = (typeof FEE_FIELDS)[GasFeeType][number];
export type FieldName = FeeField | 'gasLimit' | 'nonce';

/** What is typed: fees in gwei, all of it text. */
export type FeeValues = Record<'gasLimit' | 'nonce', string> & Partial<Record<FeeField, string>>;

/** What the wallet itself proposes, against which edited values are judged. */
export interface Proposal {
  feeData: FeeData;
  request: Pick<CompleteTxRequest, 'gasLimit' | 'nonce'>;
}

export interface FeeForm {
  type: GasFeeType;
  speed: GasSpeed;
  values: FeeValues;
  /** What was typed under "custom", for whoever comes back to it. */
  custom?: FeeValues;
}

export function openFeeForm({ feeData, request }: Proposal, customParams: CustomParams): FeeForm {
  const speed = customParams.speed ?? GasSpeed.NORMAL;
  const record = feeData[speed] ?? feeData.normal ?? {};
  const { gasLimit, nonce } = { ...request, ...dropMissing(customParams) };
  return {
    type: getFeeType(record),
    speed,
    values: { ...toFields(record), gasLimit, nonce: `${nonce}` },
  };
}

/** "Custom" begins with the values of the speed before it, and later with what was typed there. */
export function chooseSpeed(
  form: FeeForm,
  speed: GasSpeed,
  { feeData, request }: Proposal,
): FeeForm {
  const custom = form.speed === GasSpeed.CUSTOM ? form.values : form.custom;
  if (speed === GasSpeed.CUSTOM) return { ...form, speed, custom, values: custom ?? form.values };
  const { gasLimit, nonce } = request;
  const fields = toFields(feeData[speed] ?? {});
  return { ...form, speed, custom, values: { ...fields, gasLimit, nonce: `${nonce}` } };
}

/** What a chain can count: gwei to the last wei, gas and nonces in whole numbers. */
const TYPED = { fee: /^\d{0,12}(\.\d{0,9})?$/, whole: /^\d{0,15}$/ };

/** Any edit makes the fee a custom one. What can't become a number changes nothing. */
export function editFee(form: FeeForm, field: FieldName, typed: string): FeeForm {
  const text = typed.replace(',', '.');
  const isWhole = field === 'gasLimit' || field === 'nonce';
  if (!(isWhole ? TYPED.whole : TYPED.fee).test(text)) return form;
  return { ...form, speed: GasSpeed.CUSTOM, values: { ...form.values, [field]: text } };
}

/** A chain may ask for no tip, and a first transaction has the nonce 0; all else is more than 0. */
export function isValidField(values: FeeValues, field: FieldName): boolean {
  const text = values[field];
  if (!text || text === '.') return false;
  return field === 'nonce' || field === 'minerTip' || Number(text) > 0;
}

export const listFields = ({ type }: FeeForm): FieldName[] => [
  ...FEE_FIELDS[type],
  'gasLimit',
  'nonce',
];

export type Warning = 'tooLow' | 'tooHigh';

/** Whether a value lies outside what the wallet recommends. */
export function judgeField(
  { speed, values }: FeeForm,
  field: Exclude<FieldName, 'minerTip'>,
  { feeData, request }: Proposal,
): Warning | undefined {
  const value = new BigNumber(values[field] || Number.NaN);
  if (field === 'gasLimit' || field === 'nonce') return compare(value, [request[field]]);
  if (speed !== GasSpeed.CUSTOM) return undefined;
  const { custom: _custom, ...presets } = feeData;
  return compare(
    value,
    Object.values(presets).map(record => toFields(record)[field] ?? 0),
  );
}

function compare(value: BigNumber, recommended: BigNumber.Value[]): Warning | undefined {
  if (recommended.length === 0) return undefined;
  if (value.lt(BigNumber.min(...recommended))) return 'tooLow';
  return value.gt(BigNumber.max(...recommended)) ? 'tooHigh' : undefined;
}

/** The most that the edited transaction can cost, in whole coins. */
export function getTotal({ type, values }: FeeForm): string {
  const price = BigNumber.sum(0, ...FEE_FIELDS[type].map(field => values[field] || 0));
  const total = price.times(values.gasLimit || 0).shiftedBy(-9);
  return total.isFinite() ? total.toFixed() : '0';
}

/** What remains different from the wallet's own proposal, which goes on to follow the chain. */
export function toCustomParams({ speed, values }: FeeForm, { request }: Proposal): CustomParams {
  const nonce = Number(values.nonce);
  return {
    speed,
    ...(values.gasLimit !== request.gasLimit && { gasLimit: `${Number(values.gasLimit)}` }),
    ...(nonce !== request.nonce && { nonce }),
  };
}

export function toFeeRecord({ type, values }: FeeForm, baseFeePerGas?: string): FeeRecord {
  const { gasPrice = '0', maxBaseFee = '0', minerTip = '0' } = values;
  if (type === GasFeeType.LEGACY) return { gasPrice: gweiToWei(gasPrice) };
  return {
    maxFeePerGas: gweiToWei(new BigNumber(maxBaseFee).plus(minerTip).toFixed()),
    maxPriorityFeePerGas: gweiToWei(minerTip),
    baseFeePerGas,
  };
}

function toFields(record: FeeRecord): Partial<Record<FeeField, string>> {
  if (getFeeType(record) === GasFeeType.LEGACY)
    return { gasPrice: weiToGwei(record.gasPrice ?? 0) };
  const { maxFeePerGas = '0', maxPriorityFeePerGas = '0' } = record;
  return {
    maxBaseFee: weiToGwei(new BigNumber(maxFeePerGas).minus(maxPriorityFeePerGas).toFixed()),
    minerTip: weiToGwei(maxPriorityFeePerGas),
  };
}

const dropMissing = ({ gasLimit, nonce }: CustomParams) => ({
  ...(gasLimit !== undefined && { gasLimit }),
  ...(nonce !== undefined && { nonce }),
});
