/*
 * Shows the auto-lock delay from the settings and lets the user pick another one in a bottom
 * sheet. The row and the sheet share `toLabel`, so a choice reads the same in both. A tap saves
 * the value through `dispatchAutoLock`, and the row follows because it selects that value from the
 * store.
 */
import { dispatchAutoLock } from 'app/core/settings/settingsAccess';
import { AUTOLOCK_VALUES } from 'app/core/settings/settingsSlice';
import { useAppSelector } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Text, useBottomSheetModal, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';

/**
 * Must stay out of `AUTOLOCK_VALUES`: `toLabel` would otherwise show it as 0 minutes, and the
 * sheet would list it twice under the same key.
 */
const NEVER = 0;
const delays: number[] = Object.values(AUTOLOCK_VALUES);

function toLabel(seconds: number): string {
  // A saved delay that is no longer offered also reads "Never", whatever its length.
  if (!delays.includes(seconds)) return appLabels.common.never;
  const minutes = seconds / 60;
  // 120 seconds give 2 and the ending "s", so "2 minutes"; 60 would give 1 and no ending.
  const unit = appLabels.formatString(appLabels.times.unit.minute, minutes > 1 ? 's' : '');
  return `${minutes} ${unit}`;
}

/** The settings row that says when the wallet locks itself, and the sheet that changes it. */
export function AutoLock() {
  const delay = useAppSelector(state => state.settings.autoLock.value);
  const sheet = useBottomSheetModal();

  const choose = (value: number) => {
    trackClick(TrackingCategory.Settings, 'Set Auto Lock', { auto_lock_second: value });
    dispatchAutoLock({ value });
    sheet.current?.dismiss();
  };

  return (
    <>
      <OptionItem
        label={appLabels.security.autoLock}
        suffix={toLabel(delay)}
        caretRight
        onPress={() => sheet.current?.present()}
      />
      <BottomSheet.Modal ref={sheet}>
        <BottomSheet.StyledView px="20">
          <BottomSheet.Title>{appLabels.security.autoLock}</BottomSheet.Title>
          <View borderWidth={1} borderColor="border-default" borderRadius="12">
            {[...delays, NEVER].map((value, index) => (
              <StyledTouchableOpacity
                key={value}
                p="16"
                borderTopWidth={index > 0 ? 1 : 0}
                borderColor="border-default"
                hitSlop={0}
                onPress={() => choose(value)}
              >
                <Text variant="body-m" fontVariant={['tabular-nums']}>
                  {toLabel(value)}
                </Text>
              </StyledTouchableOpacity>
            ))}
          </View>
        </BottomSheet.StyledView>
      </BottomSheet.Modal>
    </>
  );
}
