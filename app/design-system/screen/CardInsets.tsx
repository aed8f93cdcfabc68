import { createContext, type ReactNode, useContext } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

const WindowTopContext = createContext<number | undefined>(undefined);

interface CardInsetsProps {
  /** Whether the screen begins below the status bar, so that its content needs no top inset. */
  isCard: boolean;
  children: ReactNode;
}

export function CardInsets({ isCard, children }: CardInsetsProps) {
  const insets = useSafeAreaInsets();
  return (
    <WindowTopContext value={insets.top}>
      <SafeAreaInsetsContext value={isCard ? { ...insets, top: 0 } : insets}>
        {children}
      </SafeAreaInsetsContext>
    </WindowTopContext>
  );
}

/** The window's top inset, for a layer that fills the window. Screens that are shown as cards have a top inset of 0. */
export function useWindowTopInset(): number {
  const { top } = useSafeAreaInsets();
  return useContext(WindowTopContext) ?? top;
}
