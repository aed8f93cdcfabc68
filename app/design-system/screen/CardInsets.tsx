import { createContext, type ReactNode, useContext } from 'react';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

const WindowTopContext = createContext<number | undefined>(undefined);

interface CardInsetsProps {
  /** Whether the content begins below the status bar, and needn't keep clear of it. */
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

/** What to leave free at the top of a layer that fills the window, whichever screen has opened it. */
export function useWindowTopInset(): number {
  const { top } = useSafeAreaInsets();
  return useContext(WindowTopContext) ?? top;
}
