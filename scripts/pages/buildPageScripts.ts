import { readFileSync } from 'node:fs';
import { stripTypeScriptTypes } from 'node:module';

const read = (path: string) => readFileSync(new URL(`../../${path}`, import.meta.url), 'utf8');

/** The scripts that the wallet injects into web pages. */
export function buildPageScripts() {
  const { name, ios } = JSON.parse(read('app.json')).expo;
  const icon = `data:image/svg+xml;base64,${btoa(read('app/assets/favicon.svg'))}`;
  const wallet = JSON.stringify({ name, icon, rdns: ios.bundleIdentifier });
  return {
    InjectedProvider: buildScript('installProvider', `window, ${wallet}`),
    FetchMetadata: `${buildScript('postMetadata', 'window')} true;`,
  };
}

/** Wraps the script in a function that is called at once, so that its names don't leak into the page. */
function buildScript(name: string, values: string): string {
  const code = stripTypeScriptTypes(read(`app/features/main/browser/injected/${name}.ts`))
    .replaceAll(/^(import .*;|export )/gm, '')
    .replaceAll(/^\s*(\/\/.*|\/\*\*[\s\S]*?\*\/)?\n/gm, '')
    .replaceAll(/ +$/gm, '');
  return `(() => {\n${code}${name}(${values});\n})();`;
}
