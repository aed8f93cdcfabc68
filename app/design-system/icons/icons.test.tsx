/*
 * Renders icons inside the theme's provider and checks the resulting native tree: size, colour,
 * path and style. `show` wraps an icon, and `drawn` then reads the tree that is on the screen, so
 * it must be called again after each render.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { processColor, StyleSheet } from 'react-native';
import { SorrelProvider } from '../theme/SorrelProvider';
import { dark } from '../theme/SorrelTheme';
import { FaceId } from './FaceId';
import { House } from './House';
import { PriceUp } from './PriceUp';

/**
 * The part of a node of the rendered JSON that `drawn` walks through.
 */
type Drawn = { props: Record<string, unknown>; children: Drawn[] };

/** The size, colour, path and style with which an icon is rendered. */
function drawn() {
  const svg = (screen.toJSON() as unknown as Drawn).children[0];
  // Reads the first path only, so an icon's second path isn't compared.
  const path = svg?.children[0]?.children[0];
  // Flattening merges nested style arrays, with later entries winning. The sides are taken out, so
  // that `style` holds just the rest.
  const { width, height, ...style } = StyleSheet.flatten(svg?.props.style as object[]) as Record<
    string,
    unknown
  >;
  // `react-native-svg` passes a fill on as an object whose `payload` is the processed colour,
  // which is why the tests compare it with `processColor`.
  const fill = path?.props.fill as { payload: number };
  return { size: [width, height], color: fill.payload, shape: path?.props.d, style };
}

const show = (icon: ReactElement) => <SorrelProvider>{icon}</SorrelProvider>;

test.each([
  ['24 wide in the default colour', House, {}, 24, dark.colors['icon-default']],
  ['in an icon colour', House, { color: 'icon-subdued' }, 24, dark.colors['icon-subdued']],
  ['in a text colour', House, { color: 'text-success' }, 24, dark.colors['text-success']],
  ['in a colour that is not part of the theme', House, { color: '#123456' }, 24, '#123456'],
  ['at a size of 0', House, { size: 0 }, 0, dark.colors['icon-default']],
  ['18 wide if it is the Face ID icon', FaceId, {}, 18, dark.colors['icon-default']],
  ['in a text colour if it is the Face ID icon', FaceId, { color: 'text-success' }, 18, '#52e08d'],
])('an icon is drawn %s', async (_how, Icon, props, size, color) => {
  await render(show(<Icon {...props} />));
  expect(drawn()).toMatchObject({ size: [size, size], color: processColor(color) });
});

test('a mirrored icon has the flip as its only transform and keeps the rest of its style', async () => {
  const style = [{ margin: 4, opacity: 0.5 }, { transform: [{ rotate: '90deg' }] }];
  await render(show(<House mirrored style={style} />));
  // `toMatchObject` compares the length of arrays too, so a leftover `rotate` beside the flip
  // would fail.
  expect(drawn().style).toMatchObject({
    margin: 4,
    opacity: 0.5,
    transform: [{ scaleX: -1 }],
  });
});

test('the weight changes the drawing of a two-weight icon, and no other', async () => {
  const { rerender } = await render(show(<House />));
  const outlined = drawn().shape;
  await rerender(show(<House weight="fill" />));
  expect(drawn().shape).not.toBe(outlined);
  await rerender(show(<House weight="regular" />));
  // The first render had no `weight`, so this also shows that `regular` is the default.
  expect(drawn().shape).toBe(outlined);

  await rerender(show(<PriceUp />));
  const only = drawn().shape;
  await rerender(show(<PriceUp weight="fill" />));
  expect(drawn().shape).toBe(only);
});
