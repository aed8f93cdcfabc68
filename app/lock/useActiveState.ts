import { useAppFocus } from 'app/design-system/screen/useAppFocus';

/** Whether the app is in the foreground. */
export const useActiveState = (): { isActive: boolean } => ({ isActive: useAppFocus() });
