/*
 * Places five popovers, each with its own anchor button, near the corners and in the middle of a
 * tall box. Pressing a button opens the popover that it anchors.
 */
import { Button, Text, View } from 'app/design-system';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import type { ComponentProps } from 'react';
import { Example } from './Example';

/**
 * Picked from PopOver's own props, so a renamed or retyped prop there is noticed here by the type
 * checker.
 */
type ExampleProps = Pick<ComponentProps<typeof PopOver>, 'alignment' | 'enableOverlay'> & {
  name: string;
};

/**
 * Every instance holds a ref of its own, so a button pops just its own popover. The remaining
 * props are spread last and would win over ref, p or anchor if ExampleProps ever let those
 * through.
 */
function Explained({ name, ...props }: ExampleProps) {
  const popOver = usePopOver();
  return (
    <PopOver
      ref={popOver}
      p="M"
      anchor={
        <Button size="small" variant="secondary" onPress={() => popOver.current?.pop()}>
          {name}
        </Button>
      }
      {...props}
    >
      <Text>This token is verified: its contract belongs to the project that it names.</Text>
    </PopOver>
  );
}

export function PopOverSection() {
  return (
    <Example title="At its anchor, where there is room">
      <View height={740} justifyContent="space-between">
        <View flexDirection="row" justifyContent="space-between">
          <Explained name="Top left" />
          <Explained name="Top right" />
        </View>
        <View flexDirection="row">
          <Explained name="Centered" alignment="centered" enableOverlay />
        </View>
        <View flexDirection="row" justifyContent="space-between">
          <Explained name="Bottom left" />
          <Explained name="Bottom right" />
        </View>
      </View>
    </Example>
  );
}
