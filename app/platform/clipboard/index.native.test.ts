import { render, screen, userEvent } from '@testing-library/react-native';
import { copyText } from 'app/core/toast/copyText';
import { CopySecret } from 'app/features/main/accounts/ui/reveal/SecretCard';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { createElement } from 'react';

const mockCopied: unknown[] = [];
jest.mock('expo-clipboard', () => ({
  setStringAsync: async (...copied: unknown[]) => mockCopied.push(copied),
}));
jest.mock('app/platform/clipboard', () => jest.requireActual('./index.native'));

test('a copied recovery phrase is marked as sensitive and stays on the device, unlike a copied address', async () => {
  await openTestStore();
  await render(createElement(CopySecret, { secret: 'a phrase' }));
  await userEvent.press(screen.getByRole('button'));
  await copyText('0xabc', { content: 'Copied' });
  expect(mockCopied).toEqual([
    ['a phrase', { android: { isSensitive: true }, ios: { localOnly: true } }],
    ['0xabc', { android: { isSensitive: false }, ios: { localOnly: false } }],
  ]);
});
