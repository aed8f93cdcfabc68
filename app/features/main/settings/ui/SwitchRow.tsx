import { OptionItem } from 'app/design-system/list/OptionItem';
import type { ComponentProps } from 'react';

type SwitchRowProps = Omit<
  ComponentProps<typeof OptionItem>,
  'disabled' | 'isSwitch' | 'switchValue' | 'onSwitch' | 'onPress'
> & { isOn: boolean; onToggle: () => void };

/** A setting that is on or off. All of the row is its switch. */
export const SwitchRow = ({ isOn, onToggle, ...props }: SwitchRowProps) => (
  <OptionItem {...props} disabled isSwitch switchValue={isOn} onSwitch={onToggle} />
);
