import { AccessibilityInfo, Platform } from 'react-native';
import { announce } from './index.native';

test.each([
  ['android', ['Wrong PIN', 'Connect Request']],
  ['ios', ['Wrong PIN', 'Fee too low']],
] as const)(
  "on %s, only texts that the system doesn't read by itself are announced",
  (system, expected) => {
    jest.replaceProperty(Platform, 'OS', system);
    const said = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions');
    said.mockClear();
    announce('Wrong PIN');
    announce('Fee too low', 'live');
    announce('Connect Request', 'layer');
    expect(said.mock.calls.map(([text]) => text)).toEqual(expected);
  },
);
