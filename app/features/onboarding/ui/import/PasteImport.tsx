/*
 * Two import screens, for a watch-only address and for a private key, built on one paste-only
 * form. The wrappers supply the texts, a `read` function that validates and converts the copied
 * text, and an `add` function that dispatches the matching thunk. The form holds the value: a
 * paste goes through `read` into state, and submitting passes that state to `add` behind an
 * overlay. Success leaves the screen if it is still focused; failure shows the refusal.
 */
import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { readTypedAddress } from 'app/chains/rules/readTypedAddress';
import { ENV, TEST_VIEW_ADDRESS } from 'app/core/config/buildConfig';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ReanimatedView, ScreenBox, ScrollView, Text } from 'app/design-system';
import { ClipboardIcon } from 'app/design-system/icons/ClipboardIcon';
import { Eye } from 'app/design-system/icons/Eye';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Key } from 'app/design-system/icons/Key';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { useShakeAnimation } from 'app/design-system/screen/useShakeAnimation';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { clipboard } from 'app/platform/clipboard';
import { usePrivateScreen } from 'app/platform/screenCapture/usePrivateScreen';
import { addNewAddressWallet, addNewPKWallet } from 'app/wallets/state/addWallets';
import { isAddress } from 'kits/chains';
import { trimMarks } from 'kits/trimMarks';
import { isValidPrivateKey } from 'kits/wallet';
import { type ComponentType, useState } from 'react';
import { showRefusal } from '../showRefusal';

const { importAddress, importPrivateKey, pasteImport } = appLabels;

/**
 * The copied text is converted to a standard EVM address before the check, so other spellings that
 * the two helpers understand also pass. The result is in lower case, and anything that fails the
 * check gives undefined.
 */
function readAddress(copied: string): string | undefined {
  const address = getStandardEvmAddress(readTypedAddress(copied));
  return isAddress(address) ? address.toLowerCase() : undefined;
}

/** Adds a pasted address as a watch-only wallet. */
export function ImportAddress() {
  const dispatch = useAppDispatch();
  // Only the test environment starts with a filled-in address, and it passes through the same
  // `read` function as a paste.
  return (
    <PasteImport
      texts={importAddress}
      Icon={Eye}
      start={ENV === 'test' ? readAddress(TEST_VIEW_ADDRESS) : undefined}
      read={readAddress}
      add={address => dispatch(addNewAddressWallet({ address })).unwrap()}
      event="Watch Address - Complete"
    />
  );
}

export function ImportPrivateKey() {
  const dispatch = useAppDispatch();
  // The key is checked and returned in lower case, so a key copied in capitals is stored in the
  // same form as any other.
  return (
    <PasteImport
      isSecret
      texts={importPrivateKey}
      Icon={Key}
      read={copied => (isValidPrivateKey(copied.toLowerCase()) ? copied.toLowerCase() : undefined)}
      add={privateKey => dispatch(addNewPKWallet({ privateKey })).unwrap()}
      event="Add Private Key - Complete"
    />
  );
}

interface PasteImportProps {
  /**
   * Marks the value as secret, which makes the form ask for a private screen while it holds one.
   */
  isSecret?: boolean;
  texts: { title: string; description: string; warning?: string };
  Icon: ComponentType<IconProps>;
  /** The initial value. */
  start?: string;
  /** Converts the copied text to the value to add. Returns `undefined` if the text is invalid. */
  read: (copied: string) => string | undefined;
  /**
   * Has to reject when adding fails, since the form treats a resolved promise as success and
   * closes. The wrappers ensure this with `unwrap`.
   */
  add: (value: string) => Promise<unknown>;
  event: string;
}

/** A form for a single value that can only be pasted. It closes once the value is added. */
function PasteImport({ isSecret = false, texts, Icon, start, read, add, event }: PasteImportProps) {
  const navigation = useCompositedMainNavigation();
  const runBehindOverlay = useBehindOverlay();
  // `start` counts only on the first render; later changes to the prop do not reach the state.
  // Undefined means that nothing has been pasted.
  const [value, setValue] = useState(start);
  // The hook is called on each render and only its flag changes, so clearing the value lifts the
  // request again.
  usePrivateScreen(isSecret && value !== undefined);
  const { play: shake, animatedStyle } = useShakeAnimation();
  const paste = async () => {
    // A clipboard that cannot be read is treated like an empty one, so `paste` does not reject.
    // The marks are trimmed before `read` sees the text.
    const next = read(trimMarks(await clipboard.getText().catch(() => '')));
    // Text that `read` turns down leaves the state as it was, and the shake is the only response.
    if (next) setValue(next);
    else shake();
  };
  const submit = (added: string) =>
    runBehindOverlay(async () => {
      try {
        await add(added);
        // The user may have left while the wallet was being added, and `goBack` would then act on
        // another screen.
        if (navigation.isFocused()) navigation.goBack();
      } catch (reason) {
        // The value stays in state after a refusal, so the user can submit again or clear it.
        showRefusal(reason);
      }
      trackClick(TrackingCategory.Wallet, event);
    });
  // The paste area is disabled once a value is held, so replacing it means clearing it first.
  // Clearing sets undefined, which enables the area again, removes the clear button and disables
  // submitting.
  return (
    <ScreenBox edges={['bottom']}>
      <ScrollView contentContainerStyle={{ gap: 16, paddingVertical: 16 }}>
        <Text role="heading" variant="h4">
          {texts.title}
        </Text>
        <Text color="text-subdued">{texts.description}</Text>
        <ReanimatedView style={animatedStyle}>
          <StyledTouchableOpacity
            height={216}
            p="16"
            gap="12"
            alignItems="center"
            justifyContent="center"
            borderRadius="card"
            backgroundColor="surface-subdued"
            disabled={value !== undefined}
            onPress={paste}
          >
            {value ? (
              <Icon size={48} weight="fill" color="icon-disable" />
            ) : (
              <ClipboardIcon size={20} />
            )}
            <Text textAlign="center" maxWidth="100%">
              {value ?? pasteImport.paste}
            </Text>
          </StyledTouchableOpacity>
        </ReanimatedView>
        {value && (
          <Button
            variant="subtle"
            size="small"
            prefixIconProps={{ width: 20, height: 20 }}
            prefixIcon={<X size={20} />}
            onPress={() => setValue(undefined)}
          >
            {pasteImport.clear}
          </Button>
        )}
        {texts.warning && <Text color="text-subdued">{texts.warning}</Text>}
      </ScrollView>
      <Button mb="16" disabled={!value} onPress={() => value && submit(value)}>
        {pasteImport.submit}
      </Button>
    </ScreenBox>
  );
}
