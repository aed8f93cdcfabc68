import { act, render, screen } from '@testing-library/react-native';
import { SorrelProvider } from 'app/design-system';
import {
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

/** Keeps what it shows, as the kit does when it puts a closed sheet back. */
function MockModal({ ref, containerComponent: Container, children, onDismiss }: KitProps) {
  const [shown, show] = useState<ReactElement>();
  useImperativeHandle(ref, () => ({ present: () => show(<Container>{children()}</Container>) }));
  mockKit.close = onDismiss;
  return shown ?? null;
}

jest.mock('@gorhom/bottom-sheet', () => ({
  ...jest.requireActual('@gorhom/bottom-sheet'),
  BottomSheetModal: (props: KitProps) => MockModal(props),
}));

test('a sheet that has closed is gone, also if the kit keeps it, and opens again', async () => {
  const sheet = createRef<BottomSheetModalHandle>();
  await render(
    <BottomSheetBaseModal ref={sheet}>
      <Text>Speed</Text>
    </BottomSheetBaseModal>,
    { wrapper: SorrelProvider },
  );
  await act(() => sheet.current?.present());
  expect(screen.getByText('Speed')).toBeOnTheScreen();
  await act(() => mockKit.close?.());
  expect(screen.queryByText('Speed')).toBeNull();
  await act(() => sheet.current?.present());
  expect(screen.getByText('Speed')).toBeOnTheScreen();
});
