/*
 * Shows header rows alone and then three kinds of header over scrolling content. `Scrolling` owns
 * the scroll position and passes it to whichever header it is given, so each example moves
 * independently of the others. The headers get a navigation container and a current account from
 * this section, because they are shown outside the app's own screens.
 */
import { DarkTheme, NavigationContainer } from '@react-navigation/native';
import { CurrentNetworkDropdown } from 'app/chains/ui/CurrentNetworkDropdown';
import { Back2TopButton } from 'app/core/navigation/Back2TopButton';
import { useAppDispatch } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { AdaptiveHeader } from 'app/design-system/header/AdaptiveHeader';
import { HeaderBar } from 'app/design-system/header/HeaderBar';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import { ScreenHeader } from 'app/design-system/header/ScreenHeader';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { DotsThree } from 'app/design-system/icons/DotsThree';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { MarbleHeader } from 'app/wallets/ui/MarbleHeader';
import { WalletType } from 'kits/wallet/WalletType';
import { type ReactNode, useEffect } from 'react';
import Animated, {
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import { Example } from './Example';

/**
 * Each line ends in its own number, which keeps the texts distinct: they double as React keys.
 */
const lines = Array.from({ length: 30 }, (_, index) => `Content that scrolls below, ${index + 1}`);

/** A small scrollable screen. Its header gets the scroll offset. */
function Scrolling({ header }: { header: (offset: ScrollOffset) => ReactNode }) {
  // A shared value, not React state: scrolling updates it without rendering this component again,
  // and the header and the back-to-top button follow it through the same object.
  const offset = useSharedValue(0);
  const list = useAnimatedRef<Animated.ScrollView>();
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    // Rounds down to whole pixels, so 12.7 becomes 12.
    offset.value = Math.floor(contentOffset.y);
  });
  // `scrollTo` works on the UI thread, so this function is marked as a worklet and the press
  // handler schedules it there. A plain call from the handler would run it on the JavaScript
  // thread.
  const goToTop = () => {
    'worklet';
    scrollTo(list, 0, 0, true);
  };
  // The header comes after the list, so it is drawn over it, and the top padding of 72 keeps the
  // first lines out from under it. The fixed height of 200 is what makes the 30 lines scroll.
  return (
    <View
      height={200}
      overflow="hidden"
      borderRadius="12"
      borderWidth={1}
      borderColor="border-default"
    >
      <Animated.ScrollView
        ref={list}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={{ paddingTop: 72 }}
      >
        {lines.map(line => (
          <Text key={line} mx="20">
            {line}
          </Text>
        ))}
      </Animated.ScrollView>
      {header(offset)}
      <Back2TopButton
        contentOffset={offset}
        scrollLimitOffset={200}
        onPress={() => scheduleOnUI(goToTop)}
      />
    </View>
  );
}

/**
 * The same object feeds the store and, through its nickname, the last example's header, so both
 * show one account.
 */
const account = {
  index: 0,
  address: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266',
  type: WalletType.ADDRESS,
  walletId: 'gallery',
  hdPath: '',
  nickname: 'Alice',
};

export function HeaderSection() {
  const dispatch = useAppDispatch();
  // Runs after the first render, so the headers are drawn once before this account is current.
  // `void` drops what `dispatch` returns, since React would take a returned value for a cleanup
  // function.
  useEffect(() => void dispatch(setCurrentAccount(account)), [dispatch]);
  // The document title is switched off so that the container leaves the page's title alone.
  return (
    <NavigationContainer theme={DarkTheme} documentTitle={{ enabled: false }}>
      <Example title="Rows: a title, a long one, and buttons of their own">
        <View gap="L">
          <ScreenHeader>Recovery password</ScreenHeader>
          <ScreenHeader suffixButton={<DotsThree />}>
            A title that is much too long for its row
          </ScreenHeader>
          <ScreenHeader prefixButton={<CloseButton />} suffixButton={<Text>Skip</Text>}>
            <View flexDirection="row" alignItems="center" gap="S">
              <MarbleAvatar name="abc" size={20} />
              <Text>An element</Text>
            </View>
          </ScreenHeader>
        </View>
      </Example>
      <Example title="Over content, with a backdrop that fades in">
        <Scrolling
          header={offset => (
            <AdaptiveHeader contentOffset={offset} px="12">
              Over content
            </AdaptiveHeader>
          )}
        />
      </Example>
      <Example title="Of the settings, with a title that fades in">
        <Scrolling
          header={offset => (
            <HeaderBar
              position="absolute"
              left={0}
              right={0}
              title="Manage wallet"
              translateValue={offset}
              isVisibleOnTop={false}
              isShowHeaderLine
              isManageWallet
            />
          )}
        />
      </Example>
      <Example title="Of the home tabs">
        <Scrolling
          header={offset => (
            <MarbleHeader contentOffset={offset}>
              <Text variant="body-m-strong" flex={1} ml="12">
                {account.nickname}
              </Text>
              <CurrentNetworkDropdown alignSelf="center" />
            </MarbleHeader>
          )}
        />
      </Example>
    </NavigationContainer>
  );
}
