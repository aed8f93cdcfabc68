import { store } from 'app/core/store/access';
import { ScreenBox, Text } from 'app/design-system';
import { requestInteractions } from 'app/design-system/time/waiting';
import { PortfolioSegment } from 'app/holdings/portfolioSlice';
import { type ComponentRef, useCallback, useRef } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { BackupReminder } from './BackupReminder';
import { ManageTokenButton } from './ManageTokenButton';
import { PortfolioBackground } from './PortfolioBackground';
import { PortfolioHandler } from './PortfolioHandler';
import { PortfolioHeader } from './PortfolioHeader';
import { PortfolioPartList } from './PortfolioPartList';
import { PortfolioPartEvents } from './portfolioPartEvents';

/** Only screen readers need a title: by sight, the tab is familiar without it. */
const FOR_SCREEN_READERS = { position: 'absolute', opacity: 0 } as const;

/** The first home tab: what the account is worth and what it holds. */
export function Portfolio() {
  const list = useRef<ComponentRef<typeof PortfolioPartList>>(null);
  // A shared value, so that scrolling doesn't re-render the tab.
  const contentOffsetY = useSharedValue(0);

  const scrollToTop = useCallback(() => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    const { activeSegment } = store.getState().portfolio;
    const isTokens = activeSegment === PortfolioSegment.Tokens;
    requestInteractions(() =>
      PortfolioPartEvents.emit(isTokens ? 'resetTokenList' : 'resetCollectionList'),
    );
  }, []);

  return (
    <ScreenBox px="0" edges={['bottom']}>
      <Text role="heading" style={FOR_SCREEN_READERS}>
        Portfolio
      </Text>
      <PortfolioHandler />
      <PortfolioBackground />
      <PortfolioHeader contentOffset={contentOffsetY} />
      <PortfolioPartList ref={list} contentOffsetY={contentOffsetY} />
      <ManageTokenButton contentOffsetY={contentOffsetY} scrollToTop={scrollToTop} />
      <BackupReminder />
    </ScreenBox>
  );
}
