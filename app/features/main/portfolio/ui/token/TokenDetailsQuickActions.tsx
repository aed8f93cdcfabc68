/*
 * Draws the row of buttons at the bottom of a token's page and runs what they do. The component
 * handles place, shade and hiding by the scroll offset, and `useQuickActions` returns the three
 * handlers. Swapping only navigates, while sending and receiving first hand the token to
 * `setTransmission` and go on only when that returns an asset.
 */
import { CommonActions } from '@react-navigation/native';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { Button, useSorrel } from 'app/design-system';
import { ReanimatedView, View } from 'app/design-system/base/View';
import type { ScrollOffset } from 'app/design-system/header/scrollFade';
import { useHideOnScroll } from 'app/design-system/header/useHideOnScroll';
import { Receive } from 'app/design-system/icons/Receive';
import { Swap } from 'app/design-system/icons/Swap';
import { Transfer } from 'app/design-system/icons/Transfer';
import appLabels from 'app/design-system/labels/appLabels';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { setChainId } from 'app/transactions/receiveSlice';
import { setTransmission } from 'app/transactions/transfer/setTransmission';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const label = appLabels.tokenDetails;
const BUTTON_HEIGHT = 48;
/**
 * Room for the shade to fade in above the buttons.
 */
const SPACE_ABOVE = 26;
const LEAST_WIDTH_FOR_ICONS = 350;

interface TokenDetailsQuickActionsProps {
  token: FungibleToken;
  contentOffset: ScrollOffset;
}

/** Buttons to swap, send and receive a token. They slide away while the user scrolls down. */
export function TokenDetailsQuickActions({ token, contentOffset }: TokenDetailsQuickActionsProps) {
  const { bottom } = useSafeAreaInsets();
  const ground = useSorrel().colors['background-default'];
  const { swap, send, receive } = useQuickActions(token);
  const hasIcons = useScreenWidth() >= LEAST_WIDTH_FOR_ICONS;
  // At least 16: an inset of 34 stays 34, and an inset of 0 becomes 16.
  const spaceBelow = Math.max(bottom, 16);
  // The bar's full height, such as 26 + 48 + 34 = 108 with an inset of 34, which the hook below
  // needs to slide it away.
  const height = SPACE_ABOVE + BUTTON_HEIGHT + spaceBelow;
  const { slide, reach } = useHideOnScroll(contentOffset, height);
  const actions = [
    { name: label.swap, Icon: Swap, run: swap, variant: 'primary', color: 'icon-on-primary' },
    { name: label.send, Icon: Transfer, run: send, variant: 'subtle', color: 'icon-default' },
    { name: label.receive, Icon: Receive, run: receive, variant: 'subtle', color: 'icon-default' },
  ] as const;
  return (
    <ReanimatedView
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      zIndex={1}
      style={[
        { paddingTop: SPACE_ABOVE, paddingBottom: spaceBelow, pointerEvents: 'box-none' },
        slide,
      ]}
    >
      <LinearGradient colors={['#0F141D00', '#0F141D', ground]} style={styles.shade} />
      <View flexDirection="row" px="20" gap="8">
        {actions.map(({ name, Icon, run, variant, color }) => (
          <Button
            key={name}
            flex={1}
            size="small"
            px="0"
            height={BUTTON_HEIGHT}
            variant={variant}
            containerProps={reach}
            prefixIcon={hasIcons && <Icon size={16} color={color} />}
            onPress={run}
          >
            {name}
          </Button>
        ))}
      </View>
    </ReanimatedView>
  );
}

/**
 * The shade fills the bar behind the buttons and lets touches through, as does the bar itself, so
 * the list can still be scrolled beside them.
 */
const styles = StyleSheet.create({
  shade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

/**
 * For the native coin, the swap gets no output token, because that coin is already the input.
 */
function useQuickActions(token: FungibleToken) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  return {
    /** Opens a swap from the chain's native coin to the token. Going back from the swap skips this screen. */
    swap: () =>
      navigation.replace('Dex', {
        chainIdIn: token.chainId,
        tokenInAddress: NativeTokenAddress,
        chainIdOut: token.chainId,
        tokenOutAddress: token.isNative ? undefined : token.address,
      }),
    // On a phone, a second tap can land here while the next step slides in. It would replace the asset of that step.
    send: async () => {
      if (!navigation.isFocused()) return;
      // Not awaited: the reload runs on while the user moves to the next step.
      void reload();
      // Awaited before navigating, so the recipient screen opens only with an asset. Otherwise a
      // toast appears and this screen stays.
      const asset = await setTransmission({ action: 'send', pattern: 'fungible', data: token });
      if (asset) navigation.navigate('SelectRecipient');
      else showGeneralError('warning');
    },
    /**
     * Opens the form for the amount to request. The screen with the QR code lies below it, so the form returns there.
     */
    receive: async () => {
      // A second tap after the form has opened would otherwise set the asset again and rebuild the
      // stack.
      if (!navigation.isFocused()) return;
      const asset = await setTransmission({ action: 'receive', pattern: 'fungible', data: token });
      // Leaves before the chain or the stack is changed.
      if (!asset) return showGeneralError('warning');
      dispatch(setChainId(asset.chainId));
      // Built from the state at the time of dispatch, since the stack may have changed during the
      // wait above.
      navigation.dispatch(state => {
        const here = state.routes.findIndex(({ name }) => name === 'TokenDetails');
        // A stack of [Home, TokenDetails] becomes [Home, TokenDetails, Deposit,
        // EnterReceiveAmount] with index 3. Routes above the token's screen are dropped.
        const routes = [
          ...state.routes.slice(0, here + 1),
          { name: 'Deposit' },
          { name: 'EnterReceiveAmount', params: { flow: 'Deposit' } },
        ];
        return CommonActions.reset({ ...state, routes, index: routes.length - 1 });
      });
    },
  };
}
