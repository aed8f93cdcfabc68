import { addToTrail } from './routeTrail';

test('a report names the last twenty routes, the newest at the end', () => {
  for (let number = 1; number < 25; number += 1) addToTrail(`Screen${number}`);
  const names = addToTrail('Unlock').trail.split(' > ');
  expect(names).toHaveLength(20);
  expect(names.at(0)).toBe('Screen6');
  expect(names.at(-1)).toBe('Unlock');
});
