import { BLANK, TURNING_MARKS } from './hiddenLetters';
import { invalidParams } from './RpcError';
import { isRecord } from './readParams';

// Neither is open to any length: that fails on texts of millions of characters.
const GAP_START = new RegExp(`[${BLANK}]{12}`, 'gu');
const GAP_END = new RegExp(`[^${BLANK}]`, 'gu');
const SHORT_GAP = new RegExp(`[${BLANK}]{4,11}`, 'gu');
/** As a program's lines have that write a message. It hides nothing. */
const INDENT = /^(?: {0,32}\r?\n){1,3} {0,32}$/;
const LINE_BREAK = /\r\n|[\n\v\f\r\x85\u2028\u2029]/g;

/** A text as a person is to read it: it says what turns the reading direction, and where a gap hides what follows. */
export const unmask = (text: string): string => showTurns(closeEmptyLines(closeGaps(text, '\n')));

/** The same for data, which become JSON. */
export const unmaskData = (data: unknown): string =>
  showTurns(JSON.stringify(closeGapsInside(data), null, 2));

const showTurns = (text: string): string =>
  text.replace(TURNING_MARKS, hidden => `\\u${hidden.charCodeAt(0).toString(16).padStart(4, '0')}`);

function closeGaps(text: string, edge: string): string {
  let closed = '';
  let end = 0;
  for (const { index } of text.matchAll(GAP_START)) {
    // Of a long gap each twelve blanks are found.
    if (index < end) continue;
    closed += text.slice(end, index);
    GAP_END.lastIndex = index;
    end = GAP_END.exec(text)?.index ?? text.length;
    const gap = text.slice(index, end);
    closed += INDENT.test(gap) ? gap : describeGap(gap, edge);
  }
  return closed + text.slice(end);
}

/** Here and there a few empty lines do no harm. Many, with hardly a dot in between, hide what follows. */
function closeEmptyLines(text: string): string {
  const isTall = (gap: string) => (gap.match(LINE_BREAK)?.length ?? 0) > 3;
  const tall = text.match(SHORT_GAP)?.filter(isTall) ?? [];
  if (tall.length < 2) return text;
  return text.replace(SHORT_GAP, gap => (isTall(gap) ? describeGap(gap, '\n') : gap));
}

function describeGap(gap: string, edge: string): string {
  const length = gap.replace(/[\udc00-\udfff]/g, '').length;
  return `${edge}[${length} blanks]${edge}`;
}

function closeGapsInside(data: unknown): unknown {
  if (typeof data === 'string') return closeGaps(data, ' ');
  if (Array.isArray(data)) return data.map(closeGapsInside);
  if (!isRecord(data)) return data;
  return Object.fromEntries(
    Object.entries(data).map(([name, value]) => {
      // Closed, two names could become one, and hide a value.
      if (closeGaps(name, '') !== name) throw invalidParams('The message has names with gaps');
      return [name, closeGapsInside(value)];
    }),
  );
}
