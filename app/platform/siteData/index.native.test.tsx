import { act, render } from '@testing-library/react-native';
import { SiteDataRemover } from './index.native';

const mockClearCache = jest.fn();
jest.mock('react-native-webview', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    // It never reports that it has loaded.
    WebView({ ref }: { ref: unknown }) {
      useImperativeHandle(ref, () => ({ clearCache: mockClearCache }));
      return null;
    },
  };
});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('deletes site data after the pages are closed, and ends even if its own page never loads', async () => {
  const end = jest.fn();
  await render(<SiteDataRemover onEnd={end} />);
  expect(mockClearCache).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(mockClearCache.mock.calls).toEqual([[true]]);
  expect(end).not.toHaveBeenCalled();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(end).toHaveBeenCalledTimes(1);
  expect(mockClearCache).toHaveBeenCalledTimes(1);
});
