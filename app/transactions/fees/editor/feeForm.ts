import { BigNumber } from 'bignumber.js';
import { isStray, readNumber } from 'kits/readNumber';
import type { CompleteTxRequest } from '../../requests/TxRequest';
import {
  type CustomParams,
  calculateTotalFeeFromCustomParams,
  type FeeData,
  type FeeRecord,
  GasFeeType,
  GasSpeed,
  getGasFeeType,
  gweiToWei,
  weiToCoins,
  weiToGwei,
} from '../feeData';

const FEE_FIELDS = {
  [GasFeeType.LEGACY]: ['gasPrice'],
  [GasFeeType.EIP1559]: ['maxBaseFee', 'minerTip'],
} as const;

type FeeField = (typeof FEE_FIELDS)[GasFeeType][number];
export type FieldName = FeeField | 'gasLimit' | 'nonce';

/** All values as typed. Fees are in gwei. */
type FeeValues = Partial<Record<FieldName, string>>;

/** What the wallet proposes. This may change while the user edits the form. */
export interface Proposal {
  feeData: FeeData;
  request: Pick<CompleteTxRequest, 'gasLimit' | 'nonce'>;
  /** The L1 data fee, in wei. */
  dataFee?: string;
  /**
   * The nonces of this device's transactions that are pending, or were mined or replaced within the last minute. The
   * user may type such a nonce to replace that transaction. So it gets no "too low" warning: after a warning, the user
   * might take the next nonce and pay twice.
   */
  waiting?: number[];
}

export interface FeeForm {
  speed: GasSpeed;
  /** The speed when the form was opened. If the user selects "custom", it starts with the fee of this speed. */
  firstSpeed: GasSpeed;
  /**
   * The values under "custom". The gas limit and the nonce are missing until the user edits them. Until then, the form
   * shows the proposed ones.
   */
  custom?: FeeValues;
}

export function openFeeForm({ feeData }: Proposal, customParams: CustomParams): FeeForm {
  const { speed: wanted = GasSpeed.NORMAL, gasLimit, nonce } = customParams;
  const speed = feeData[wanted] ? wanted : GasSpeed.NORMAL;
  if (speed !== GasSpeed.CUSTOM && nonce === undefined) return { speed, firstSpeed: speed };
  const custom = {
    ...toFields(feeData[speed]),
    ...(gasLimit !== undefined && { gasLimit }),
    ...(nonce !== undefined && { nonce: `${nonce}` }),
  };
  return { speed, firstSpeed: speed, custom };
}

/** What the user has typed under "custom" is kept while another speed is chosen. */
export function chooseSpeed(form: FeeForm, speed: GasSpeed, { feeData }: Proposal): FeeForm {
  if (speed !== GasSpeed.CUSTOM) return { ...form, speed };
  return { ...form, speed, custom: form.custom ?? toFields(feeData[form.firstSpeed]) };
}

/** A fee has at most nine decimals, since one gwei is 10⁹ wei. The gas limit and the nonce are whole numbers. */
const TYPED = { fee: /^\d{0,12}(\.\d{0,9})?$/, whole: /^\d{0,15}$/ };

/** Any edit switches to "custom". Text that isn't a number is ignored. */
export function editFee(
  form: FeeForm,
  field: FieldName,
  typed: string,
  proposal: Proposal,
): FeeForm {
  const text = readNumber(typed).replace(/^\.$/, '0.');
  const isWhole = field === 'gasLimit' || field === 'nonce';
  if (!(isWhole ? TYPED.whole : TYPED.fee).test(text)) return form;
  const isCustom = form.speed === GasSpeed.CUSTOM;
  const edited: FeeValues = {
    ...(!isCustom && toFields(proposal.feeData[form.speed])),
    ...readEdits(form, proposal),
  };
  if (isStray(edited[field] ?? '', typed)) return form;
  return { ...form, speed: GasSpeed.CUSTOM, custom: { ...edited, [field]: text } };
}

const getType = ({ feeData }: Proposal) => getGasFeeType(feeData.normal ?? {});

const readValues = (form: FeeForm, proposal: Proposal): FeeValues => ({
  ...toFields(proposal.feeData[form.speed] ?? proposal.feeData.normal),
  gasLimit: proposal.request.gasLimit,
  nonce: `${proposal.request.nonce}`,
  ...readEdits(form, proposal),
});

/**
 * The values under "custom" that apply to the chosen speed.
 *
 * A nonce from `waiting` applies to every speed: the user typed it to replace a transaction with a higher fee. With the
 * next nonce, both transactions would be paid.
 */
function readEdits({ speed, custom }: FeeForm, { waiting }: Proposal): FeeValues {
  if (speed === GasSpeed.CUSTOM) return custom ?? {};
  const { nonce } = custom ?? {};
  return nonce && waiting?.includes(Number(nonce)) ? { nonce } : {};
}

/** The fields for the chain's fee type, and the highest possible fee. */
export function readForm(form: FeeForm, proposal: Proposal) {
  const type = getType(proposal);
  const values = readValues(form, proposal);
  const isCustom = form.speed === GasSpeed.CUSTOM;
  const names: FieldName[] = [...FEE_FIELDS[type], 'gasLimit', 'nonce'];
  const fields = names.map(name => ({
    name,
    value: values[name] ?? '',
    isValid: !isCustom || isValid(name, values, proposal),
    warning: isCustom || name === 'nonce' ? judge(name, values[name], proposal) : undefined,
  }));
  return {
    type,
    fields,
    isValid: fields.every(field => field.isValid),
    total: getTotal(type, values, proposal),
  };
}

export type FeeFormField = ReturnType<typeof readForm>['fields'][number];

/**
 * Any number above 0 is valid. 0 is valid for the nonce and the tip. For a gas price or a base fee, 0 is valid only if
 * the chain proposes it. A base fee of 0 also needs a tip.
 */
function isValid(name: FieldName, values: FeeValues, { feeData }: Proposal): boolean {
  const text = values[name];
  if (!text) return false;
  if (Number(text) > 0 || name === 'nonce' || name === 'minerTip') return true;
  if (name === 'gasLimit' || toFields(feeData.normal)[name] !== '0') return false;
  return name === 'gasPrice' || Number(values.minerTip) > 0;
}

type Warning = 'tooLow' | 'tooHigh';

/** Compares a value with the range that the wallet recommends. */
function judge(name: FieldName, text: string | undefined, proposal: Proposal): Warning | undefined {
  if (!text || name === 'minerTip') return undefined;
  if (name === 'nonce' && proposal.waiting?.includes(Number(text))) return undefined;
  const value = new BigNumber(text);
  const { custom: _custom, ...presets } = proposal.feeData;
  const recommended =
    name === 'gasLimit' || name === 'nonce'
      ? [proposal.request[name]]
      : Object.values(presets).map(record => toFields(record)[name] ?? 0);
  if (value.lt(BigNumber.min(...recommended))) return 'tooLow';
  return value.gt(BigNumber.max(...recommended)) ? 'tooHigh' : undefined;
}

/** In whole coins. */
function getTotal(
  type: GasFeeType,
  { gasLimit, gasPrice, maxBaseFee, minerTip }: FeeValues,
  { dataFee = '0' }: Proposal,
) {
  const toWei = (gwei: string | undefined) => (gwei ? gweiToWei(gwei) : undefined);
  const total = calculateTotalFeeFromCustomParams({
    type,
    customParams: {
      gasLimit,
      gasPrice: toWei(gasPrice),
      maxBaseFee: toWei(maxBaseFee),
      minerTip: toWei(minerTip),
    },
  });
  return total.isFinite() ? weiToCoins(total.plus(dataFee)) : '0';
}

/**
 * The result contains a fee only for "custom". It contains the gas limit and the nonce only if the user has edited
 * them.
 */
export function toCustomParams(form: FeeForm, proposal: Proposal): CustomParams {
  const { speed } = form;
  const { gasLimit, nonce } = readEdits(form, proposal);
  return {
    speed,
    ...(speed === GasSpeed.CUSTOM && { fees: toFeeRecord(form, proposal) }),
    ...(gasLimit !== undefined && { gasLimit: `${Number(gasLimit)}` }),
    ...(nonce !== undefined && { nonce: Number(nonce) }),
  };
}

function toFeeRecord(form: FeeForm, proposal: Proposal): FeeRecord {
  const { gasPrice = '0', maxBaseFee = '0', minerTip = '0' } = readValues(form, proposal);
  if (getType(proposal) === GasFeeType.LEGACY) return { gasPrice: gweiToWei(gasPrice) };
  return {
    maxFeePerGas: gweiToWei(new BigNumber(maxBaseFee).plus(minerTip).toFixed()),
    maxPriorityFeePerGas: gweiToWei(minerTip),
  };
}

function toFields(record: FeeRecord = {}): Partial<Record<FeeField, string>> {
  if (getGasFeeType(record) === GasFeeType.LEGACY)
    return { gasPrice: weiToGwei(record.gasPrice ?? 0) };
  const { maxFeePerGas = '0', maxPriorityFeePerGas = '0' } = record;
  return {
    maxBaseFee: weiToGwei(new BigNumber(maxFeePerGas).minus(maxPriorityFeePerGas).toFixed()),
    minerTip: weiToGwei(maxPriorityFeePerGas),
  };
}
