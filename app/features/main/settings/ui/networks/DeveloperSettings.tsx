/*
 * Shows the switch for developer mode and, only while it is on, the entry that opens the screen
 * for custom networks. Both depend on the same flag in the store, so they can't disagree.
 */
import { setDevModeEnableStatus } from 'app/chains/state/chainThunks';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { ScreenBox } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { SwitchRow } from '../SwitchRow';

const label = appLabels.developerSettings;

/** The switch for developer mode, and the settings that need it. */
export function DeveloperSettings() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  // The switch has no state of its own: a press dispatches the opposite of this value, and the new
  // value brings in or removes the entry below.
  const isOn = useAppSelector(state => state.devSettings.enabled);
  return (
    <ScreenBox edges={['bottom']} pt="8">
      <SwitchRow
        label={label.enableDevMode}
        isOn={isOn}
        onToggle={() => dispatch(setDevModeEnableStatus(!isOn))}
      />
      {isOn && (
        <OptionItem
          mt="14"
          label={label.customRpc}
          caretRight
          onPress={() => navigation.navigate('CustomRPC')}
        />
      )}
    </ScreenBox>
  );
}
