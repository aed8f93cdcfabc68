import { OptionItem } from 'app/design-system/list/OptionItem';
import type { ComponentProps } from 'react';

type SwitchRowProps = Omit<
  ComponentProps<typeof OptionItem>,
  'disabled' | 'isSwitch' | 'switchValue' | 'onSwitch' | 'onPress'
> & { isOn: boolean; onToggle: () => void };

/** An on/off setting. A tap anywhere on the row toggles it. */
export const SwitchRow = ({ isOn, onToggle, ...props }: SwitchRowProps) => (
  <OptionItem {...props} disabled isSwitch switchValue={isOn} onSwitch={onToggle} />
);
