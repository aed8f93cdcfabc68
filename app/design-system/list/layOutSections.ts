interface Heights {
  title: number;
  /** Includes the gap below the row. */
  row: number;
  footer: number;
}

/**
 * The position of each title, row and footer of a section list, for `getItemLayout`. A long list that has to estimate
 * them loses its place, and then renders nothing until it is scrolled again.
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
