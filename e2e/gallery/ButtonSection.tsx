/*
 * Shows the buttons in their variants, sizes and states, with one counter on top that many of them
 * share. Pressing a button and watching the counter tells whether the press came through, which
 * matters most for the disabled and loading ones. Variants and sizes are read from the design
 * system's own lists, so a new one appears here without a change to this code.
 */
import { _Button, Button, Text, View } from 'app/design-system';
import { NamedIconButton } from 'app/design-system/button/NamedIconButton';
import { ArrowRight } from 'app/design-system/icons/ArrowRight';
import { Copy } from 'app/design-system/icons/Copy';
import { Plus } from 'app/design-system/icons/Plus';
import { useState } from 'react';
import { Example } from './Example';

export function ButtonSection() {
  const [presses, setPresses] = useState(0);
  // Uses the updater form, so that presses handled before the next render add up: two of them turn
  // 0 into 2, where `presses + 1` would give 1.
  const count = () => setPresses(last => last + 1);
  // Disabled variants and the loading "Send" button get `count` on purpose: a press that they let
  // through would raise the number. Buttons without a handler are there for their looks only.
  // Icon-only buttons have no text, so each carries an accessibility label as its name. In the
  // sizes example, the prefix icon picks its own size and color, 20 for `regular` and 16
  // otherwise, while the suffix icon is a function that receives the color from the button.
  return (
    <>
      <Text mb="L">Presses: {presses}</Text>
      <Example title="Variants, enabled and disabled">
        {Object.values(_Button.ButtonVariants).map(variant => (
          <View key={variant} flexDirection="row" gap="S" mb="M">
            <Button flex={1} variant={variant} onPress={count}>
              {variant}
            </Button>
            <Button flex={1} variant={variant} onPress={count} disabled>
              {variant}
            </Button>
          </View>
        ))}
      </Example>
      <Example title="Sizes with icons">
        {Object.values(_Button.ButtonSizes).map(size => (
          <Button
            key={size}
            size={size}
            variant="accent"
            mb="M"
            alignSelf="flex-start"
            prefixIcon={<Plus size={size === 'regular' ? 20 : 16} color="icon-on-accent" />}
            suffixIcon={({ color }) => <ArrowRight size={20} color={color} />}
            onPress={count}
          >
            {size}
          </Button>
        ))}
      </Example>
      <Example title="Icon only">
        <View flexDirection="row" gap="S" alignItems="center">
          <Button $iconOnly accessibilityLabel="Copy" onPress={count}>
            <Copy size={20} />
          </Button>
          <Button $iconOnly={{ size: 36 }} variant="subtle" accessibilityLabel="Add">
            <Plus size={16} />
          </Button>
          <Button $iconOnly={{ size: 52 }} variant="accent" accessibilityLabel="Next" bounce={0.9}>
            <ArrowRight size={20} />
          </Button>
          <Button $iconOnly disabled accessibilityLabel="Copy">
            <Copy size={20} color="icon-disable" />
          </Button>
        </View>
      </Example>
      <Example title="Icon only, with its name below">
        <NamedIconButton name="Save" variant="subtle" onPress={count}>
          <Plus size={20} />
        </NamedIconButton>
      </Example>
      <Example title="Loading">
        <View flexDirection="row" gap="S">
          <Button flex={1} loading onPress={count}>
            Send
          </Button>
          <Button flex={1} variant="secondary" loading loadingType="children-contains">
            Sending
          </Button>
        </View>
      </Example>
      <Example title="A long label is cut">
        <Button variant="secondary" suffixIcon={<ArrowRight size={20} />}>
          Approve the spending limit of this token and continue
        </Button>
      </Example>
    </>
  );
}
