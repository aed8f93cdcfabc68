import type { BigNumber } from 'bignumber.js';
import { AutoAdjustText } from './AutoAdjustText';
import { type PrettyNumberFormat, prettyNumberPreprocessor } from './formatCompactPrice';
import { NumberWithSubValues } from './NumberWithSubValues';
import { TextNumber, type TextNumberProps } from './TextNumber';

export type NumberValue = string | number | bigint | BigNumber | null | undefined;

export type PrettyNumberProps = Omit<TextNumberProps, 'children'> &
  PrettyNumberFormat & {
    children?: NumberValue;
    prefix?: string;
    suffix?: string;
    /** Puts a blank between prefix and number. */
    prefixGap?: boolean;
    /** Puts a blank between number and suffix; true unless given. */
    suffixGap?: boolean;
    /** Shrinks the text until it fits. */
    autoAdjust?: boolean;
    initialFontSize?: number;
  };

/** The properties that put stars in the place of a number, whatever the number is. */
export const MASK = {
  children: undefined,
  fallback: '*****',
  prefix: undefined,
  suffix: undefined,
  autoAdjust: false,
};

/** A number with what belongs to it, such as a unit, and a fallback when there is none. */
export function PrettyNumber({
  children,
  currency,
  minimum,
  abbreviate,
  nonExponential,
  removeTrailingZeros,
  minimumFractionDigits,
  maximumFractionDigits,
  interpolateFractionDigits,
  interpolateFractionDigitsBuffer,
  acceptContinuousZerosAfterDot,
  formatOptions,
  fallback,
  prefix = '',
  suffix = '',
  prefixGap = false,
  suffixGap = true,
  autoAdjust = false,
  initialFontSize,
  debug,
  ...textProps
}: PrettyNumberProps) {
  const { pieces, extra } = prettyNumberPreprocessor(
    children,
    {
      currency,
      minimum,
      abbreviate,
      nonExponential,
      removeTrailingZeros,
      minimumFractionDigits,
      maximumFractionDigits,
      interpolateFractionDigits,
      interpolateFractionDigitsBuffer,
      acceptContinuousZerosAfterDot,
      formatOptions,
      fallback,
    },
    debug,
  );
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
