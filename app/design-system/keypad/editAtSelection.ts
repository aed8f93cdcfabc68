/** Positions in the text that is shown, which may have a currency sign before the value. */
export type Selection = { start: number; end: number };

/** The value after a key is pressed, and where the caret then stands in the shown text. */
export function editAtSelection(
  value: string,
  key: string,
  selection: Selection,
  prefixLength: number,
): { value: string; caret: number } {
  const start = Math.max(selection.start - prefixLength, 0);
  const end = Math.max(selection.end - prefixLength, 0);
  const isDeleting = key === '←';
  const from = isDeleting && start === end ? Math.max(start - 1, 0) : start;
  const inserted = isDeleting ? '' : key;
  return {
    value: value.slice(0, from) + inserted + value.slice(end),
    caret: from + inserted.length + prefixLength,
  };
}
