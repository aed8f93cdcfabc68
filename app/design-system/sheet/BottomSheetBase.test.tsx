/*
 * Tests how `BottomSheetBaseModal` deals with two habits of the sheet library: keeping a closed
 * sheet's content, and rendering sheets outside their owner. A mock of the library's modal
 * reproduces both through a portal. The tests open the sheet by its ref, as a screen would, and
 * close it through `mockKit`.
 */
import { Portal, PortalProvider } from '@gorhom/portal';
import { act, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import {
  Component,
  type ComponentType,
  createRef,
  type PropsWithChildren,
  type ReactElement,
  type Ref,
  useImperativeHandle,
  useState,
} from 'react';
import { Text } from 'react-native';
import { BottomSheetBaseModal } from './BottomSheetBase';
import type { BottomSheetModalHandle } from './sheetHandles';

interface KitProps {
  ref: Ref<unknown>;
  containerComponent: ComponentType<PropsWithChildren>;
  children: (data?: unknown) => ReactElement;
  onDismiss: () => void;
}

const mockKit: { close?: () => void } = {};

/**
 * Renders at the root, and keeps its content after it has closed, as the sheet library does when it restores a closed
 * sheet.
 */
function MockModal({ ref, containerComponent: Container, children, onDismiss }: KitProps) {
  const [shown, show] = useState<ReactElement>();
  // Without a dependency list the handle is renewed with each render, so `present` wraps the
  // content in the latest container. The content is created only here, not when the owner first
  // renders.
  useImperativeHandle(ref, () => ({ present: () => show(<Container>{children()}</Container>) }));
  // Closing only reports the dismissal. `shown` stays set, so whatever disappears was removed by
  // the container.
  mockKit.close = onDismiss;
  return <Portal>{shown}</Portal>;
}

// Jest moves this call above the imports, so the component under test gets the mock. Its factory
// may use `MockModal` because the name begins with "mock".
jest.mock('@gorhom/bottom-sheet', () => ({
  ...jest.requireActual('@gorhom/bottom-sheet'),
  BottomSheetModal: (props: KitProps) => MockModal(props),
}));

const Root = ({ children }: PropsWithChildren) => (
  <SorrelProvider>
    <PortalProvider>{children}</PortalProvider>
  </SorrelProvider>
);

test('a closed sheet disappears even if the library keeps it, and opens again', async () => {
  const sheet = createRef<BottomSheetModalHandle>();
  await render(
    <BottomSheetBaseModal ref={sheet}>
      <Text>Speed</Text>
    </BottomSheetBaseModal>,
    { wrapper: Root },
  );
  await act(() => sheet.current?.present());
  expect(screen.getByText('Speed')).toBeOnTheScreen();
  await act(() => mockKit.close?.());
  expect(screen.queryByText('Speed')).toBeNull();
  // The content left from the first opening belongs to an earlier turn and stays empty, so the
  // sheet can return only in a container made for the new turn.
  await act(() => sheet.current?.present());
  expect(screen.getByText('Speed')).toBeOnTheScreen();
});

class Boundary extends Component<PropsWithChildren> {
  override state = { reason: '' };
  static getDerivedStateFromError = ({ message }: Error) => ({ reason: message });
  override render() {
    return this.state.reason ? <Text>{this.state.reason}</Text> : this.props.children;
  }
}

function Failing(): ReactElement {
  throw new Error('Too deep');
}

test('an error in a sheet reaches the error boundary around its owner, and nothing else fails', async () => {
  // React logs errors that a boundary catches, which would clutter the test's output.
  jest.spyOn(console, 'error').mockReturnValue();
  const sheet = createRef<BottomSheetModalHandle>();
  await render(
    <>
      <Text>Home</Text>
      <Boundary>
        <BottomSheetBaseModal ref={sheet}>
          <Failing />
        </BottomSheetBaseModal>
      </Boundary>
    </>,
    { wrapper: Root },
  );
  await act(() => sheet.current?.present());
  // "Home" lies outside the boundary. It would vanish too if the error went up from the portal at
  // the root instead of through the sheet's owner.
  expect(screen.getByText('Home')).toBeOnTheScreen();
  expect(screen.getByText('Too deep')).toBeOnTheScreen();
});
