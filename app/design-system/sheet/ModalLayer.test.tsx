/*
 * Tests which of several stacked modal layers screen readers can reach as layers come and go.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { ModalLayer } from './ModalLayer';

/** Separates the layers: the testing library hides all siblings of a modal view, so they would hide each other. */
const Place = ({ children }: { children: ReactNode }) => <View>{children}</View>;

const Layers = ({ isAsked = false, isBusy = false }) => (
  <>
    <Place>
      <ModalLayer>
        <Text>Speed</Text>
      </ModalLayer>
    </Place>
    <Place>
      {isAsked && (
        <ModalLayer>
          <Text>Connect Request</Text>
        </ModalLayer>
      )}
    </Place>
    <Place>{isBusy && <ModalLayer isEmpty>{null}</ModalLayer>}</Place>
  </>
);

/**
 * Lists the texts that aren't hidden from screen readers, in render order.
 */
const getReadable = () =>
  screen.queryAllByText(/./, { includeHiddenElements: false }).map(text => text.props.children);

test('screen readers reach only the top layer, and the one below once that has closed', async () => {
  await render(<Layers />);
  expect(getReadable()).toEqual(['Speed']);
  await screen.rerender(<Layers isAsked />);
  // Levels are taken on mounting: "Speed" has 2 and the request 3, so the request covers it.
  expect(getReadable()).toEqual(['Connect Request']);
  await screen.rerender(<Layers isAsked isBusy />);
  // An empty layer counts as level 0, below both others, so it covers neither although it opened
  // last.
  expect(getReadable()).toEqual(['Connect Request']);
  await screen.rerender(<Layers isBusy />);
  expect(getReadable()).toEqual(['Speed']);
});
