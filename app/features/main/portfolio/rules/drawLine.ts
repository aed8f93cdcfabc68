/**
 * An SVG path through equally spaced points, by monotone cubic interpolation. The curve never goes above or below its
 * points, so the chart shows no price that never existed.
 */
export function drawLine(ys: number[], step: number): string {
  const slope = (index: number) => ((ys[index + 1] ?? 0) - (ys[index] ?? 0)) / step;
  const last = ys.length - 1;
  const inner = ys.map((_y, index) => {
    if (index === 0 || index === last) return 0;
    const [before, after] = [slope(index - 1), slope(index)];
    const least = Math.min(Math.abs(before), Math.abs(after), Math.abs(before + after) / 4);
    return (Math.sign(before) + Math.sign(after)) * least;
  });
  const tangent = (index: number) => {
    if (last === 1) return slope(0);
    if (index === 0) return (3 * slope(0) - (inner[1] ?? 0)) / 2;
    if (index === last) return (3 * slope(last - 1) - (inner[last - 1] ?? 0)) / 2;
    return inner[index] ?? 0;
  };
  const third = step / 3;
  return ys
    .map((y, index) => {
      if (index === 0) return `M0 ${y}`;
      const start = (ys[index - 1] ?? 0) + tangent(index - 1) * third;
      const end = y - tangent(index) * third;
      const x = index * step;
      return `C${x - 2 * third} ${start} ${x - third} ${end} ${x} ${y}`;
    })
    .join('');
}
