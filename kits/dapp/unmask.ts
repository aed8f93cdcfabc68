import { BIDI_CONTROLS, BLANK } from './hiddenLetters';
import { invalidParams } from './RpcError';
import { isRecord } from './readParams';

/** Longer gaps could hide the text after them. */
const MOST_BLANKS = 40;
const MOST_LINE_BREAKS = 4;

// Neither pattern has an unlimited quantifier: that fails on texts of millions of characters.
const GAP_START = new RegExp(`[${BLANK}]{${MOST_LINE_BREAKS + 1}}`, 'gu');
const GAP_END = new RegExp(`[^${BLANK}]`, 'gu');
const LINE_BREAK = /\r\n|[\n\v\f\r\x85\u2028\u2029]/g;

/**
 * Makes hidden parts of a text visible: a bidirectional control character becomes "\u202e", a long gap "[80 blanks]".
 */
export const unmask = (text: string): string => showTurns(closeGaps(text, '\n'));

/** Like `unmask`, but for data. Returns them as JSON text. */
export const unmaskData = (data: unknown): string =>
  showTurns(JSON.stringify(closeGapsInside(data), null, 2));

const showTurns = (text: string): string =>
  text.replace(BIDI_CONTROLS, hidden => `\\u${hidden.charCodeAt(0).toString(16).padStart(4, '0')}`);

function closeGaps(text: string, edge: string): string {
  let closed = '';
  let end = 0;
  for (const { index } of text.matchAll(GAP_START)) {
    // A long gap matches several times.
    if (index < end) continue;
    closed += text.slice(end, index);
    GAP_END.lastIndex = index;
    end = GAP_END.exec(text)?.index ?? text.length;
    const gap = text.slice(index, end);
    const length = gap.replace(/[\udc00-\udfff]/g, '').length;
    const isLong = length > MOST_BLANKS || (gap.match(LINE_BREAK)?.length ?? 0) > MOST_LINE_BREAKS;
    closed += isLong ? `${edge}[${length} blanks]${edge}` : gap;
  }
  return closed + text.slice(end);
}

function closeGapsInside(data: unknown): unknown {
  if (typeof data === 'string') return closeGaps(data, ' ');
  if (Array.isArray(data)) return data.map(closeGapsInside);
  if (!isRecord(data)) return data;
  return Object.fromEntries(
    Object.entries(data).map(([name, value]) => {
      // If gaps in names were shortened, two names could become equal, and one value would be lost.
      if (closeGaps(name, '') !== name) throw invalidParams('The message has names with gaps');
      return [name, closeGapsInside(value)];
    }),
  );
}
