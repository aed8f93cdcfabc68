import { createElement, Fragment, isValidElement, type ReactElement, type ReactNode } from 'react';

type Plain = string | number;
type Value = Plain | ReactElement;

/**
 * Fills the placeholders of a label: "{0}" with the first value, "{name}" with the member of that
 * name of a single record. With an element among the values the result is a sequence of texts
 * and elements to put inside a text element.
 */
export function formatString(label: string, ...values: Plain[]): string;
export function formatString(label: string, record: Record<string, Plain>): string;
export function formatString(label: string, ...values: Value[]): ReactNode;
export function formatString(
  label: string,
  ...values: Value[] | [Record<string, Plain>]
): ReactNode {
  const [first] = values;
  const source = typeof first === 'object' && !isValidElement(first) ? first : values;
  const byName = new Map<string, ReactNode>(Object.entries(source));

  // Splitting by a group leaves texts at even places and placeholder names at odd ones.
  const pieces = label
    .split(/\{(\w+)\}/)
    .map((piece, index) => (index % 2 ? (byName.get(piece) ?? `{${piece}}`) : piece));
  return pieces.some(isValidElement) ? createElement(Fragment, null, ...pieces) : pieces.join('');
}
