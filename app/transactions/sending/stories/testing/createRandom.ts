export type Random = ReturnType<typeof createRandom>;

/** Random numbers that are the same for each seed. */
export function createRandom(seed: number) {
  let state = seed;
  const next = () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 2 ** 32;
  };
  const between = (least: number, most: number) => least + Math.floor(next() * (most - least + 1));
  return {
    between,
    isOneIn: (count: number) => between(1, count) === 1,
    pick: <Item>(list: readonly Item[]): Item => list[between(0, list.length - 1)] as Item,
  };
}
