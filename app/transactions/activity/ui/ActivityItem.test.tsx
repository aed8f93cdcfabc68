/*
 * Renders one swap row for four receipt statuses and checks that the received amount appears once
 * while the swap is processing or has succeeded, and not at all if it failed or was dropped. The
 * label with both tokens must appear in all four cases.
 */
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import { openTestStore } from 'app/shell/store/testing/openTestStore';
import { $activity } from '../ActivityRecord';
import { ActivityItem } from './ActivityItem';

const kel = { token_standard: 'native', symbol: 'KEL', decimals: 18, direction: 'in' };
const fusd = { token_standard: 'erc20', symbol: 'FUSD', decimals: 6, direction: 'out' };
const swap = $activity.parse({
  tx_hash: '0x1',
  chain_id: 2020,
  tx_kind: 'swap',
  balance_diffs: [
    { ...fusd, raw_value: '50000000' },
    { ...kel, raw_value: '27000000000000000000' },
  ],
});

test.each([
  ['processing', 1],
  ['succeed', 1],
  ['failed', 0],
  ['dropped', 0],
] as const)(
  'a swap with the status "%s" shows the received amount %i times',
  async (receiptStatus, times) => {
    const { wrapper } = await openTestStore();
    await render(
      <SorrelProvider>
        <NavigationContainer>
          <ActivityItem activity={{ ...swap, receiptStatus }} onPress={Noop} />
        </NavigationContainer>
      </SorrelProvider>,
      { wrapper },
    );
    expect(screen.getByText(/FUSD → KEL/)).toBeTruthy();
    // The raw value 27000000000000000000 with 18 decimals reads as 27, and the pattern needs a
    // plus sign before it.
    expect(screen.queryAllByText(/\+.*27/)).toHaveLength(times);
  },
);
