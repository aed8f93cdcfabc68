/*
 * Shows list rows that lead to a page, rows with a switch and a disabled row. Two pieces of state
 * make their callbacks visible: a counter printed at the top, and one on/off value shared by both
 * switches.
 */
import { Text, View } from 'app/design-system';
import { Bell } from 'app/design-system/icons/Bell';
import { Check } from 'app/design-system/icons/Check';
import { Gear } from 'app/design-system/icons/Gear';
import { LockSimple } from 'app/design-system/icons/LockSimple';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { useState } from 'react';
import { Example } from './Example';

/**
 * The disabled row gets the counting callback as well, so a press that got through would raise the
 * printed number.
 */
export function RowSection() {
  // Both switch rows read and flip this one value, so using either moves the two together: from
  // on, one flip turns both off.
  const [isOn, setOn] = useState(true);
  const [presses, setPresses] = useState(0);
  // Derived from the latest value, so two flips before a render cancel each other out instead of
  // both writing the same result.
  const toggle = () => setOn(last => !last);
  const count = () => setPresses(last => last + 1);
  return (
    <>
      <Text mb="L">Presses: {presses}</Text>
      <Example title="A page behind it">
        <View gap="S">
          <OptionItem icon={<Gear size={20} />} label="Preferences" caretRight onPress={count} />
          <OptionItem label="Auto Lock" suffix="2 minutes" caretRight onPress={count} />
          <OptionItem label="PIN code" suffix={<Check size={20} />} onPress={count} />
          <OptionItem
            icon={<Bell size={20} />}
            label="Notifications"
            subtitle="Transactions, offers and whatever else is worth knowing about your accounts"
            caretRight
            onPress={count}
          />
        </View>
      </Example>
      <Example title="A switch in the row, and a row that is the switch">
        <View gap="S">
          <OptionItem
            icon={<LockSimple size={20} />}
            label="App lock"
            isSwitch
            switchValue={isOn}
            onSwitch={toggle}
          />
          <OptionItem
            label="In-app browser"
            subtitle="Show the Browser tab"
            isSwitch
            disabled
            switchValue={isOn}
            onSwitch={toggle}
          />
        </View>
      </Example>
      <Example title="Disabled">
        <OptionItem label="Biometric" caretRight disabled onPress={count} />
      </Example>
    </>
  );
}
