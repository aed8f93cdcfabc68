/*
 * Triggers toasts and the loading overlay from buttons. The section renders the toast container
 * and the loading modal itself, since the buttons only send requests and these two display them.
 */
import { LoadingModal } from 'app/core/loading/LoadingModal';
import { useSetAppLoading } from 'app/core/loading/useAppLoading';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import type { ToastOptions } from 'app/core/toast/toastSlice';
import { Button, Text } from 'app/design-system';
import { Example } from './Example';

/**
 * The intent, or else the duration, also serves as the React key, so no two entries may share it.
 * A duration of 0 survives `??` and gives the key 0, while the first entry falls through to
 * `common`.
 */
const toasts: ToastOptions[] = [
  { content: 'Address copied' },
  { intent: 'success', content: 'Wallet renamed' },
  { intent: 'warning', content: 'Something went wrong. Please try again later.' },
  { intent: 'danger', content: 'The transaction failed', closable: false },
  { content: <Text flex={1}>A display element</Text>, duration: 0 },
];

export function FeedbackSection() {
  const setLoading = useSetAppLoading();
  const load = (loading: string | true) => {
    setLoading(loading);
    // The third argument is what the timer passes on, so this calls `setLoading(false)` after two
    // seconds.
    setTimeout(setLoading, 2000, false);
  };
  return (
    <>
      <Example title="Toasts">
        {toasts.map(toast => (
          <Button
            key={toast.intent ?? toast.duration ?? 'common'}
            mb="S"
            variant="secondary"
            onPress={() => Toast.arise(toast)}
          >
            {toast.intent ?? (toast.duration === 0 ? 'until tapped' : 'common')}
          </Button>
        ))}
        <Button variant="secondary" onPress={() => toasts.forEach(Toast.arise)}>
          all
        </Button>
      </Example>
      <Example title="Loading for two seconds">
        <Button mb="S" onPress={() => load(true)}>
          Load
        </Button>
        <Button onPress={() => load('Creating your wallet. Please wait...')}>
          Load with a text
        </Button>
      </Example>
      <LoadingModal />
      <ToastContainer />
    </>
  );
}
