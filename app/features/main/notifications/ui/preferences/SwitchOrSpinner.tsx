import { Toggle } from 'app/design-system/choice/Toggle';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';

interface SwitchOrSpinnerProps {
  name: string;
  isOn: boolean;
  /** It is being asked for or sent. */
  isBusy?: boolean;
  onChange: (isOn: boolean) => void;
}

/** A setting that lies at a server. */
export const SwitchOrSpinner = ({ name, isOn, isBusy = false, onChange }: SwitchOrSpinnerProps) =>
  isBusy ? (
    <CircleIndicator size={20} />
  ) : (
    <Toggle aria-label={name} active={isOn} onChange={onChange} />
  );
