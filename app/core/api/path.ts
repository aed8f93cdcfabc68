type PathValue = string | number | readonly (string | number)[];

/**
 * Writes a request's path. Each value stays one segment or one query value, whatever it holds; a list
 * keeps the commas between its members.
 */
export function path(texts: TemplateStringsArray, ...values: PathValue[]): string {
  return texts.reduce((start, text, index) => {
    const value = values[index - 1] ?? '';
    const encoded = [value].flat().map(encodeURIComponent).join(',');
    // Encoded or not, these lead to another folder of the server.
    if (/^\.\.?$/.test(encoded) && !start.includes('?')) {
      throw new Error(`"${encoded}" is no segment of a path`);
    }
    return start + encoded + text;
  });
}
