import { renderHook, waitFor } from '@testing-library/react-native';
import { openTestStore } from 'app/shell/store/openTestStore';
import { provideSandbox } from '../../../sandbox/startSandboxForApp.ts';
import { useTokenAnswers } from './useTokenAnswers';

const FUSD = '0x2020000000000000000000000000000000000001';
const WETH = '0x2020000000000000000000000000000000000003';

const sandbox = provideSandbox();

test('what a token has said stays while another one can’t be asked', async () => {
  await openTestStore();
  const shown: unknown[] = [];
  const read = ({ tokens }: { tokens: string[] }) => {
    const answers = useTokenAnswers(2020, tokens);
    shown.push(answers.get(FUSD)?.decimals);
    return answers;
  };
  const { result, rerender } = await renderHook(read, { initialProps: { tokens: [FUSD] } });
  await waitFor(() => expect(result.current.size).toBe(1), { timeout: 30_000 });
  shown.length = 0;
  await sandbox.addFault('/chains/2020/', { drop: 'request', times: 1 });
  await rerender({ tokens: [FUSD, WETH] });
  await waitFor(() => expect(result.current.size).toBe(2), { timeout: 30_000 });
  expect(new Set(shown)).toEqual(new Set([6]));
}, 70_000);
