import { readFileSync } from 'node:fs';
import { getDefaultConfig } from 'expo/metro-config';

// React Native's renderer in a release, and the build of React that it needs.
const RENDERER = 'node_modules/react-native/Libraries/Renderer/implementations/ReactFabric-prod.js';
process.env.NODE_ENV = 'production';
jest.resetModules();
const { createElement, useState } = require('react');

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
async function loadRenderer(): Promise<{ render(...options: unknown[]): void }> {
  const { transformerPath, transformer } = getDefaultConfig(process.cwd());
  const { output } = await require(transformerPath).transform(
    transformer,
    process.cwd(),
    RENDERER,
    readFileSync(RENDERER),
    { platform: 'ios', type: 'script' },
  );
  const exports = { render() {} };
  new Function('require', 'exports', output[0].data.code)(
    (name: string) => (name.startsWith('react-native/') ? reactNative : require(name)),
    exports,
  );
  return exports;
}

let total = 0;

function Counter() {
  const [count, setCount] = useState(0);
  const onTouchStart = () => {
    total = count + 1;
    setCount(total);
  };
  return createElement('View', { onTouchStart });
}

test('a touch acts on what the previous one has changed', async () => {
  const { render } = await loadRenderer();
  await new Promise<void>(resolve => render(createElement(Counter), 1, resolve, true));
  const [dispatchEvent] = fabricUIManager.registerEventHandler.mock.lastCall;
  const view = fabricUIManager.createNode.mock.lastCall.at(-1);
  const touch = () => dispatchEvent(view, 'topTouchStart', { touches: [], changedTouches: [] });

  touch();
  touch();
  expect(total).toBe(2);

  touch();
  // Between two tasks, there may be time only for microtasks.
  await null;
  touch();
  expect(total).toBe(4);
});
