type PathValue = string | number | readonly (string | number)[];

/**
 * Writes the path of a request, as a tag of a template string. Each value is encoded, so it stays one segment or one
 * query value. The members of a list are joined by commas.
 */
export function path(texts: TemplateStringsArray, ...values: PathValue[]): string {
  return texts.reduce((start, text, index) => {
    const value = values[index - 1] ?? '';
    const encoded = [value].flat().map(encodeURIComponent).join(',');
    // Even if encoded, "." and ".." lead to another folder of the server.
    if (/^\.\.?$/.test(encoded) && !start.includes('?')) {
      throw new Error(`"${encoded}" is no segment of a path`);
    }
    return start + encoded + text;
  });
}
