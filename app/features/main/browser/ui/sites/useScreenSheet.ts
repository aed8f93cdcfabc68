import { useFocusEffect } from '@react-navigation/native';
import { useBottomSheetModal } from 'app/design-system';
import { useCallback } from 'react';

/** A sheet that closes when its screen loses the focus: home tabs stay mounted behind the others. */
export function useScreenSheet() {
  const sheet = useBottomSheetModal();
  useFocusEffect(useCallback(() => () => sheet.current?.dismiss(), [sheet]));
  return sheet;
}
