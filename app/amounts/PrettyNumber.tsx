import type { BigNumber } from 'bignumber.js';
import { AutoAdjustText } from './AutoAdjustText';
import { type PrettyNumberFormat, prettyNumberPreprocessor } from './formatCompactPrice';
import { NumberWithSubValues } from './NumberWithSubValues';
import { TextNumber, type TextNumberProps } from './TextNumber';

type NumberValue = string | number | bigint | BigNumber | null | undefined;

export type PrettyNumberProps = Omit<TextNumberProps, 'children'> &
  PrettyNumberFormat & {
    children?: NumberValue;
    prefix?: string;
    suffix?: string;
    prefixGap?: boolean;
    /** Puts a blank between number and suffix. Default: true. */
    suffixGap?: boolean;
    /** Shrinks the text until it fits. */
    autoAdjust?: boolean;
    initialFontSize?: number;
  };

/** Props that show asterisks instead of any number. */
export const MASK = {
  children: undefined,
  fallback: '*****',
  prefix: undefined,
  suffix: undefined,
  autoAdjust: false,
};

/** The props that define the number's format. All others go to its text. */
const FORMAT: Record<keyof PrettyNumberFormat, true> = {
  currency: true,
  minimum: true,
  abbreviate: true,
  nonExponential: true,
  removeTrailingZeros: true,
  minimumFractionDigits: true,
  maximumFractionDigits: true,
  interpolateFractionDigits: true,
  interpolateFractionDigitsBuffer: true,
  acceptContinuousZerosAfterDot: true,
  formatOptions: true,
  fallback: true,
};

function takeFormat<Props extends PrettyNumberFormat>(props: Props) {
  const format: Record<string, unknown> = {};
  const others: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    const part = name in FORMAT ? format : others;
    part[name] = value;
  }
  return [format, others] as [PrettyNumberFormat, Omit<Props, keyof PrettyNumberFormat>];
}

/** A formatted number with a prefix and a suffix, such as a unit. Shows a fallback if there is no number. */
export function PrettyNumber({
  children,
  prefix = '',
  suffix = '',
  prefixGap = false,
  suffixGap = true,
  autoAdjust = false,
  initialFontSize,
  debug,
  ...props
}: PrettyNumberProps) {
  const [format, textProps] = takeFormat(props);
  const { pieces, extra } = prettyNumberPreprocessor(children, format, debug);
  const start = prefix.trim() && prefix.trim() + (prefixGap ? ' ' : '');
  const end = suffix.trim() && (suffixGap ? ' ' : '') + suffix.trim();

  if (extra) {
    return (
      <NumberWithSubValues
        aria-label={start + extra.value + end}
        {...textProps}
        {...{ pieces, prefix, prefixGap, suffix, suffixGap, debug }}
      />
    );
  }
  const text = start + pieces.join('') + end;
  if (!autoAdjust) return <TextNumber {...textProps}>{text}</TextNumber>;
  return (
    <AutoAdjustText initialFontSize={initialFontSize} {...textProps}>
      {text}
    </AutoAdjustText>
  );
}
