/*
 * Pins the number of names in the token groups and samples a few resolved colours, so that a lost
 * or renamed token is noticed.
 */
import { primitive, tokens } from './tokenSet';

const count = (values: object) => Object.keys(values).length;

test('the token set holds every name, in its groups too', () => {
  expect(Object.entries(tokens).map(([name, values]) => [name, count(values)])).toEqual([
    ['decoration', 27],
    ['spacing', 52],
    ['radius', 15],
    ['colors-combined', 58],
    ['colors', 7],
    ['interaction-combined', 51],
    ['interaction', 4],
  ]);
  // The group is "text-on", not "text", so the key keeps only "critical-plain".
  expect(tokens.colors['text-on']?.['critical-plain']).toBe('#f6515e');
  expect(tokens.interaction.surface?.['accent-pressing']).toBe('#0f388a');
});

test('the token set has its own translucent colours', () => {
  // Based on "black-8", although the palette's own 70% black is based on "black-6".
  expect(tokens['colors-combined']['background-overlay']).toBe('rgba(21, 24, 30, 0.7000)');
  expect(tokens.decoration).toMatchObject({
    'blue-bold': '#0c48c0',
    'cyan-bold': '#00c3eb',
    'pink-opacity': 'rgba(115, 13, 55, 0.6000)',
  });
  expect(primitive.colors.supplement).toHaveProperty('green-opacity');
});
