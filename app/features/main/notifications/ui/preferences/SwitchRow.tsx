import { Button, View } from 'app/design-system';
import { Toggle } from 'app/design-system/choice/Toggle';
import appLabels from 'app/design-system/labels/appLabels';
import { SettingLayout, type SettingLayoutProps } from 'app/design-system/layout/SettingLayout';
import { CircleIndicator, LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import { StyleSheet } from 'react-native';

type SwitchRowProps = Omit<SettingLayoutProps, 'onPress' | 'rightView'> & {
  /** Of the switch, for screen readers. */
  name: string;
  /** Not known while it is asked for. */
  isOn?: boolean;
  /** A change is on its way. */
  isBusy?: boolean;
  onChange: (isOn: boolean) => void;
  /** Asks again for what couldn't be loaded. */
  onRetry?: () => void;
};

/** A setting that lies at a server. All of the row changes it. */
export function SwitchRow({
  name,
  isOn,
  isBusy = false,
  onChange,
  onRetry,
  ...props
}: SwitchRowProps) {
  const change = (value: boolean) => {
    if (!isBusy) onChange(value);
  };
  return (
    <SettingLayout
      {...props}
      {...BEHIND_SWITCH}
      onPress={() => isOn !== undefined && change(!isOn)}
      rightView={
        <View minWidth={42} alignItems="center">
          {isOn !== undefined ? (
            <Toggle aria-label={name} aria-busy={isBusy} active={isOn} onChange={change} />
          ) : onRetry ? (
            <Button variant="subtle" size="small" onPress={onRetry}>
              {appLabels.standIn.tryAgain}
            </Button>
          ) : (
            <LateIndicator />
          )}
          {isBusy && <Cover />}
        </View>
      }
    />
  );
}

/** Lies over a switch that takes long, which so keeps the keyboard's focus. */
const Cover = () =>
  useLongWait() && (
    <View
      alignItems="center"
      justifyContent="center"
      backgroundColor="surface-secondary-default"
      style={StyleSheet.absoluteFill}
    >
      <CircleIndicator />
    </View>
  );

/** Keyboards and screen readers use the switch in the row. */
const BEHIND_SWITCH = { accessible: false, focusable: false, accessibilityRole: undefined };
