import { Toggle } from 'app/design-system/choice/Toggle';
import { SettingLayout, type SettingLayoutProps } from 'app/design-system/layout/SettingLayout';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';

type SwitchRowProps = Omit<SettingLayoutProps, 'onPress' | 'rightView'> & {
  /** Of the switch, for screen readers. */
  name: string;
  isOn: boolean;
  /** It is being asked for or sent. */
  isBusy?: boolean;
  onChange: (isOn: boolean) => void;
};

/** A setting that lies at a server. All of the row changes it. */
export const SwitchRow = ({ name, isOn, isBusy = false, onChange, ...props }: SwitchRowProps) => (
  <SettingLayout
    {...props}
    {...BEHIND_SWITCH}
    onPress={() => isBusy || onChange(!isOn)}
    rightView={
      isBusy ? (
        <CircleIndicator size={20} />
      ) : (
        <Toggle aria-label={name} active={isOn} onChange={onChange} />
      )
    }
  />
);

/** Keyboards and screen readers use the switch in the row. */
const BEHIND_SWITCH = { accessible: false, focusable: false, accessibilityRole: undefined };
