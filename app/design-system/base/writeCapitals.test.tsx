/*
 * Renders a plain, an animated and an already labelled text with `device.isAndroid` set each way,
 * and compares the text, the screen reader label and the `textTransform` that remain.
 */
import { render, screen } from '@testing-library/react-native';
import { device } from 'app/platform/device';
import { StyleSheet } from 'react-native';
import { ReanimatedText, Text } from './Text';

/**
 * Three pieces, one of them a number, as JSX gives for a text with a value in it.
 */
const CAPITALS = { textTransform: 'uppercase', children: ['In ', 2, ' minutes'] } as const;

const read = (id: string) => {
  const { children, props } = screen.getByTestId(id);
  return [
    children.join(''),
    props.accessibilityLabel,
    StyleSheet.flatten(props.style).textTransform,
  ];
};

test.each([
  [
    'on Android, the wallet itself writes capitals',
    true,
    'IN 2 MINUTES',
    'In 2 minutes',
    undefined,
  ],
  [
    'elsewhere, the system shows the text in capitals',
    false,
    'In 2 minutes',
    undefined,
    'uppercase',
  ],
])('%s', async (_what, isAndroid, ...expected) => {
  jest.replaceProperty(device, 'isAndroid', isAndroid);
  await render(
    <>
      <Text {...CAPITALS} testID="plain" />
      <ReanimatedText {...CAPITALS} testID="animated" />
      <Text {...CAPITALS} testID="named" accessibilityLabel="Soon" />
    </>,
  );
  // The caller's own label wins over the written one, so on Android the third text gives `['IN 2
  // MINUTES', 'Soon', undefined]`.
  const [text, , style] = expected;
  expect(['plain', 'animated', 'named'].map(read)).toEqual([
    expected,
    expected,
    [text, 'Soon', style],
  ]);
});
