/*
 * Checks when `ChainBadge` draws a logo and when it falls back, by rendering variants of the
 * Kestrel config and looking for the logo's test ID.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import type { ChainConfig } from '../ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG as kestrel } from '../defaultChainConfigs';
import { ChainBadge } from './ChainBadge';

const show = (chainConfig: ChainConfig) => (
  <SorrelProvider>
    <ChainBadge chainConfig={chainConfig} cdnType="plain" />
  </SorrelProvider>
);
/**
 * Uses `queryBy`, which returns null for a missing logo where `getBy` would throw.
 */
const findLogo = () => screen.queryByTestId('chainLogo');

test('a logo that failed to load is hidden until the badge gets another one', async () => {
  const { rerender } = await render(show(kestrel));
  await fireEvent(screen.getByTestId('chainLogo'), 'error', { nativeEvent: {} });
  expect(findLogo()).toBeNull();
  // A new name leaves the logo's address and thus the badge's `key` as they were, so the failure
  // is remembered. Another chain ID changes both.
  await rerender(show({ ...kestrel, displayName: 'Renamed' }));
  expect(findLogo()).toBeNull();
  await rerender(show({ ...kestrel, chainId: 1 }));
  expect(findLogo()).not.toBeNull();
});

test.each([
  ['a test network', { isMainnet: false }],
  ['a custom network', { isCustom: true }],
  ['a network without a logo', { logoUrl: undefined }],
])('%s shows its letter, whatever logo is asked for', async (_what, changes) => {
  await render(show({ ...kestrel, displayName: 'own node', ...changes }));
  // The letter's frame is `aria-hidden`, so the query must include hidden elements. "own node"
  // gives "O".
  expect(screen.getByText('O', { includeHiddenElements: true })).toBeOnTheScreen();
  expect(findLogo()).toBeNull();
});
