/*
 * Runs React Native's own renderer against a fake native part, and checks that each touch sees the
 * state left by the one before. The fake's mocks record the renderer's event handler and the
 * view's handle, and the test makes touches by passing one to the other. `react` and `total` are
 * shared by the component and the test, and are set anew for each build.
 */
import { readFileSync } from 'node:fs';
import { getDefaultConfig } from 'expo/metro-config';

const RENDERER = 'node_modules/react-native/Libraries/Renderer/implementations/ReactFabric';

/** The native part. It names no priority, so events have the default one. */
const fabricUIManager = {
  registerEventHandler: jest.fn(),
  createNode: jest.fn(),
  createChildSet() {},
  appendChildToSet() {},
  completeRoot() {},
};

const reactNative = {
  fabricUIManager,
  ReactNativeViewConfigRegistry: {
    customBubblingEventTypes: {},
    customDirectEventTypes: { topTouchStart: { registrationName: 'onTouchStart' } },
    get: () => ({}),
  },
  RawEventEmitter: { emit() {} },
  ReactFiberErrorDialog: { showErrorDialog() {} },
  createPublicRootInstance() {},
  createPublicInstance: () => ({}),
  createAttributePayload() {},
  diffAttributePayloads: () => null,
};

/** Transforms the renderer as Metro does, and runs it. */
async function loadRenderer(dev: boolean): Promise<{ render(...options: unknown[]): void }> {
  const { transformerPath, transformer } = getDefaultConfig(process.cwd());
  const path = `${RENDERER}-${dev ? 'dev' : 'prod'}.js`;
  const { output } = await require(transformerPath).transform(
    transformer,
    process.cwd(),
    path,
    readFileSync(path),
    { platform: 'ios', type: 'script', dev },
  );
  // The renderer puts its own `render` in place of this empty one.
  const exports = { render() {} };
  // On phones, `IS_REACT_ACT_ENVIRONMENT` is undefined.
  new Function('require', 'exports', 'IS_REACT_ACT_ENVIRONMENT', output[0].data.code)(
    (name: string) => (name.startsWith('react-native/') ? reactNative : require(name)),
    exports,
  );
  return exports;
}

/** The build of React that the renderer needs. */
let react: typeof import('react');
let total: number;

function Counter() {
  const [count, setCount] = react.useState(0);
  const onTouchStart = () => {
    // Counts from the `count` of its own render, not with an updater function. A handler left over
    // from before the last touch would therefore repeat the same total.
    total = count + 1;
    setCount(total);
  };
  return react.createElement('View' as never, { onTouchStart });
}

test.each([
  ['a release', false],
  ['a debug build', true],
])('in %s, a touch acts on what the previous one has changed', async (_build, isDebug) => {
  const NODE_ENV = isDebug ? 'development' : 'production';
  // Set before anything is loaded, because React chooses its build by NODE_ENV when it is
  // required. The reset drops the copy of the previous case, and the renderer then gets the same
  // new copy as the component.
  jest.replaceProperty(process, 'env', { ...process.env, NODE_ENV });
  jest.resetModules();
  react = require('react');
  total = 0;
  const { render } = await loadRenderer(isDebug);
  await new Promise<void>(resolve => render(react.createElement(Counter), 1, resolve, true));
  // The mocks keep their calls from one case to the next, so only the last call belongs to this
  // renderer.
  const [dispatchEvent] = fabricUIManager.registerEventHandler.mock.lastCall;
  const view = fabricUIManager.createNode.mock.lastCall.at(-1);
  const touch = () => dispatchEvent(view, 'topTouchStart', { touches: [], changedTouches: [] });

  touch();
  // Nothing is awaited between these two, so the first must take effect without another task or
  // microtask. With an outdated handler, the total would stay at 1.
  touch();
  expect(total).toBe(2);

  touch();
  // Between two tasks, there may be time only for microtasks.
  await null;
  touch();
  expect(total).toBe(4);
});
