import { readFileSync } from 'node:fs';
import { stripTypeScriptTypes } from 'node:module';

const read = (path: string) => readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');

/** The texts that the wallet runs in web pages. */
export function buildPageScripts() {
  const { name, ios } = JSON.parse(read('app.json')).expo;
  const icon = `data:image/svg+xml;base64,${btoa(read('app/assets/favicon.svg'))}`;
  const wallet = JSON.stringify({ name, icon, rdns: ios.bundleIdentifier });
  return {
    InjectedProvider: buildScript('installProvider', `window, ${wallet}`),
    FetchMetadata: `${buildScript('postMetadata', 'window')} true;`,
  };
}

/** Names of its own stay out of the page: the script is a function that is called at once. */
function buildScript(name: string, values: string): string {
  const code = stripTypeScriptTypes(read(`app/features/main/browser/injected/${name}.ts`))
    .replaceAll(/^(import .*;|export )/gm, '')
    .replaceAll(/^\s*(\/\/.*|\/\*\*[\s\S]*?\*\/)?\n/gm, '')
    .replaceAll(/ +$/gm, '');
  return `(() => {\n${code}${name}(${values});\n})();`;
}
