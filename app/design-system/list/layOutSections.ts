interface Heights {
  title: number;
  /** With the gap below it. */
  row: number;
  footer: number;
}

/**
 * Where each title, row and footer of a list by sections begins. A list that has to guess it loses its place
 * when it is long, and then draws nothing until it is scrolled again.
 */
export function layOutSections(
  sections: readonly { data: readonly unknown[] }[],
  { title, row, footer }: Heights,
) {
  let end = 0;
  return sections
    .flatMap(({ data }) => [title, ...data.map(() => row), footer])
    .map((length, index) => {
      end += length;
      return { index, length, offset: end - length };
    });
}
