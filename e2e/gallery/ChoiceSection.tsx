/*
 * Shows toggles and checkboxes in fixed states next to one working example of each. The working
 * two share a single state, so changing either also changes the other.
 */
import { View } from 'app/design-system';
import { Checkbox } from 'app/design-system/choice/Checkbox';
import { Toggle } from 'app/design-system/choice/Toggle';
import { useState } from 'react';
import { Example } from './Example';

export function ChoiceSection() {
  // Starts as true, so both working controls are on at first. The toggle hands its new value to
  // the setter, while the checkbox only reports a press, so its handler has to negate the current
  // value itself.
  const [isActive, setActive] = useState(true);
  return (
    <>
      <Example title="Toggle: works, off, on, disabled">
        <View flexDirection="row" gap="L" alignItems="center">
          <Toggle aria-label="Notifications" active={isActive} onChange={setActive} />
          <Toggle aria-label="Off" active={false} />
          <Toggle aria-label="On" active size={24} />
          <Toggle aria-label="Disabled and on" active disabled />
          <Toggle aria-label="Disabled and off" active={false} disabled />
        </View>
      </Example>
      <Example title="Checkbox: works, empty, checked">
        <View flexDirection="row" gap="2xl">
          <Checkbox
            aria-label="I understand"
            active={isActive}
            onPress={() => setActive(!isActive)}
          />
          <Checkbox aria-label="Empty" active={false} />
          <Checkbox aria-label="Checked" active />
        </View>
      </Example>
    </>
  );
}
