import { Button, StyledTextInput, useSorrel, View } from 'app/design-system';
import { useForwardRef } from 'app/design-system/base/hooks';
import { DotsThreeVertical } from 'app/design-system/icons/DotsThreeVertical';
import { XCircle } from 'app/design-system/icons/XCircle';
import { LEAVES_FOCUS } from 'app/design-system/keyboard/leavesFocus';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { DOUBLE_TAP_MS } from 'app/design-system/time/waiting';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { handleSubmitUri, isPageAddress } from '../../rules/uris';
import type { NavigateState } from '../../state/browserSlice';
import { MenuContextOverlay } from './MenuContextOverlay';
import { Reloader } from './Reloader';
import { SpotlightContextMenu } from './SpotlightContextMenu';
import { SpotlightMask } from './SpotlightMask';
import { BROWSER_SPOTLIGHT_HEIGHT } from './spotlightHeight';
import { useSpotlightContextMenu } from './useSpotlightMenu';

const texts = appLabels.browserBar;

export interface MenuTools {
  page: NavigateState;
  setMenu: (isOpen: boolean) => void;
  clear: () => void;
}

interface SpotlightInputProps {
  ref?: Ref<TextInputInstance>;
  /** The state of the page in front. */
  page?: NavigateState;
  /** True from the moment that the field gets the focus until the user leaves the field and its suggestions. */
  isEdited: boolean;
  prefix?: ReactNode;
  /** Replaced by "Cancel" while the field is edited. */
  suffix?: ReactNode;
  renderMenu?: (tools: MenuTools) => ReactNode;
  onFocus?: () => void;
  onCancel?: () => void;
  onClear?: () => void;
  onReload?: () => void;
  onChangeText?: (text: string) => void;
  onSubmitUrl?: (url: URL) => void;
  onToggleMenu?: () => void;
}

/** The field of an address bar. What it shows of the page comes from the web view, never from the typed text. */
export function SpotlightInput({
  ref,
  page,
  isEdited,
  prefix,
  suffix,
  renderMenu,
  onFocus,
  onCancel,
  onClear,
  onReload,
  onChangeText,
  onSubmitUrl,
  onToggleMenu,
}: SpotlightInputProps) {
  const input = useForwardRef<TextInputInstance>(ref);
  const { colors } = useSorrel();
  const [isMenuOpen, setMenu] = useSpotlightContextMenu();
  /**
   * The text that is being typed, or a submitted one whose page isn't there yet. If `undefined`, the field shows the
   * page's URL.
   */
  const [typed, setTyped] = useState<string>();
  const url = page?.url ?? '';
  const text = typed ?? url;
  const [last, setLast] = useState({ url, isEdited });
  if (last.url !== url || last.isEdited !== isEdited) {
    setLast({ url, isEdited });
    // While a page is displayed, the field shows no URL but that page's own.
    if (!isEdited && (page || !text || last.url !== url)) setTyped(undefined);
  }
  const isMasked = !isEdited && page !== undefined && text !== '';

  const change = (next: string) => {
    setTyped(next);
    onChangeText?.(next);
  };
  const clear = () => {
    setTyped('');
    onClear?.();
  };
  // The second tap of a double tap on "Cancel" would hit the button that takes its place.
  const [wasCancelled, setCancelled] = useState(false);
  const cancel = () => {
    onCancel?.();
    setCancelled(true);
    setTimeout(setCancelled, DOUBLE_TAP_MS, false);
  };
  const submit = () => {
    if (!text.trim()) return;
    const target = URL.parse(handleSubmitUri(text));
    if (target) {
      // Shows the complete URL until its page is there.
      if (isPageAddress(target.href)) setTyped(target.href);
      onSubmitUrl?.(target);
    } else Log.warn('onSubmitUri | error: ', text);
  };

  return (
    <View
      flexDirection="row"
      alignItems="center"
      height={BROWSER_SPOTLIGHT_HEIGHT}
      px="20"
      py="8"
      gap="8"
    >
      {prefix}
      <View
        flex={1}
        flexDirection="row"
        alignItems="center"
        height={45}
        zIndex={1}
        borderWidth={1}
        borderColor="border-secondary-default"
        borderRadius="input"
      >
        {isMasked && onReload && <Reloader onPress={onReload} />}
        <StyledTextInput
          ref={input}
          flex={1}
          minWidth={0}
          alignSelf="stretch"
          px="16"
          value={text}
          accessibilityLabel={texts.field}
          placeholder={texts.placeholder}
          placeholderTextColor={colors['text-on-subdued']}
          color={isMasked ? 'transparent' : 'text-default'}
          fontSize={14}
          fontVariant={['tabular-nums']}
          autoCorrect={false}
          autoCapitalize="none"
          spellCheck={false}
          selectTextOnFocus
          returnKeyType="go"
          enterKeyHint="go"
          onFocus={onFocus}
          onChangeText={change}
          onSubmitEditing={submit}
        />
        {isMasked && <SpotlightMask page={page} />}
        {isMasked && renderMenu && (
          <StyledTouchableOpacity
            px="16"
            hitSlop={0}
            accessibilityLabel={texts.menu}
            aria-expanded={isMenuOpen}
            group={isMenuOpen ? 'close menu' : 'open menu'}
            onPress={() => {
              setMenu(!isMenuOpen);
              onToggleMenu?.();
            }}
          >
            <DotsThreeVertical size={20} color="icon-subdued" />
          </StyledTouchableOpacity>
        )}
        {isEdited && text !== '' && (
          <StyledTouchableOpacity
            {...LEAVES_FOCUS}
            px="12"
            hitSlop={0}
            accessibilityLabel={texts.clear}
            onPress={() => {
              clear();
              input.current?.focus();
            }}
          >
            <XCircle size={20} weight="fill" color="icon-subdued" />
          </StyledTouchableOpacity>
        )}
        {isMasked && renderMenu && (
          <SpotlightContextMenu right={-24} bottom={BROWSER_SPOTLIGHT_HEIGHT - 5}>
            {renderMenu({ page, setMenu, clear })}
          </SpotlightContextMenu>
        )}
      </View>
      {isEdited && (
        <Button variant="plain-no-padding" ml="8" onPress={cancel}>
          {commonLabel.cancel}
        </Button>
      )}
      <View style={[isEdited && styles.hidden, wasCancelled && styles.untouchable]}>{suffix}</View>
      <MenuContextOverlay />
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  untouchable: { pointerEvents: 'none' },
});
