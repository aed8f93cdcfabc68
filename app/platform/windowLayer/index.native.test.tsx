/*
 * Renders the layer once with isModal set and once without it, then reads the property that
 * reaches the content's parent. Leaving isModal out must give false, not undefined.
 */
import { render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { WindowLayer } from './index.native';

test.each([
  ['a sheet', true],
  ['a toast', undefined],
])(
  'on an iPhone, only a modal layer keeps the screen reader inside: %s',
  async (_what, isModal) => {
    await render(
      <WindowLayer isModal={isModal}>
        <View testID="content" />
      </WindowLayer>,
    );
    // The package's own default is true.
    expect(screen.getByTestId('content').parent?.props).toMatchObject({
      accessibilityContainerViewIsModal: isModal === true,
    });
  },
);
