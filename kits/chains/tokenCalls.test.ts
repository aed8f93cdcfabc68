/*
 * Recomputes each selector by hashing its signature, and checks that the lookup ignores letter
 * case.
 */
import { id } from 'ethers';
import { findTokenCall, TOKEN_CALLS } from './tokenCalls';

test.each(Object.entries(TOKEN_CALLS))('%s is the selector of %s', (beginning, name) => {
  expect(beginning).toBe(id(name).slice(0, 10));
  expect(findTokenCall(`${beginning.toUpperCase()}00`)).toBe(name);
});
