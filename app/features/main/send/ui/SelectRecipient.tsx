/*
 * Lets the user type, paste, scan or pick a recipient for the asset chosen before, and opens the
 * next step. `RecipientForm` owns the text of the field, and the input, a scan and a resolved name
 * write to it. From that text it derives on each render whether the address is valid and can
 * receive the asset, which drives the note and the button. Recents, the keyboard's submit key, a
 * resolved name and the button end in `proceed`, which stores the address through `useProceed`.
 * `RecipientList` is the exception: it calls `useProceed` itself.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import {
  getStandardEvmAddress,
  isValidAddress,
  KESTREL_PREFIX,
} from 'app/chains/rules/formatAddress';
import { readTypedAddress } from 'app/chains/rules/readTypedAddress';
import type { MainParams } from 'app/core/navigation/routes';
import { ScanFrom } from 'app/core/navigation/ScanFrom';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { toLabel, toName, toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { Button, ScreenBox, Text, useSorrel, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import { AddressBook } from 'app/design-system/icons/AddressBook';
import { ClipboardText } from 'app/design-system/icons/ClipboardText';
import { Scan } from 'app/design-system/icons/Scan';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { clearOfBars } from 'app/design-system/layout/clearOfBars';
import { useShakeAnimation } from 'app/design-system/screen/useShakeAnimation';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { requestInteractions } from 'app/design-system/time/waiting';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { clipboard } from 'app/platform/clipboard';
import { useEstimateGas } from 'app/transactions/fees/useFees';
import { isTokenItself } from 'app/transactions/transfer/getTransactionRequest';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { LinearGradient } from 'expo-linear-gradient';
import { isKnsName } from 'kits/kns/knsName';
import { useEffect, useRef, useState } from 'react';
import { FlatList, Keyboard, type TextInputInstance } from 'react-native';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ListHeading } from './ListHeading';
import { RecipientAddressResolver } from './RecipientAddressResolver';
import { RecipientItem } from './RecipientItem';
import { RecipientNote } from './RecipientNote';
import { useProceed } from './useProceed';
import { useRecentRecipient } from './useRecentRecipient';
import { useSendStep } from './useSendStep';

const label = appLabels.selectRecipient;

/** The second step of a send: to whom. */
export function SelectRecipient() {
  const { asset } = useSendStep();
  // `asset` is null once another asset has replaced the one this screen was opened for. Nothing is
  // drawn then, while `useSendStep` returns to the home screen. So the form can count on an asset
  // that doesn't change.
  return asset && <RecipientForm asset={asset} />;
}

/**
 * Height kept free below the list for `NextButton`, which lies over it. The bottom inset is added
 * to it, so an inset of 34 gives a padding of 130. Without it the last recipients would stay
 * behind the button.
 */
const BUTTON_SPACE = 96;

function RecipientForm({ asset }: { asset: Transmission }) {
  const { params } = useRoute<RouteProp<MainParams, 'SelectRecipient'>>();
  const { bottom } = useSafeAreaInsets();
  // The address from the route is just the initial text. After that the field belongs to the user,
  // and changed params don't overwrite it.
  const [recipient, setRecipient] = useState(params?.address ?? '');
  const recents = useRecentRecipient();
  const { next, chooseRecipient } = useProceed();
  useEstimateGas(asset.chainId, { resetPreviousData: true });

  const proceed = useLatestHandler((address: string) => {
    // False means that an earlier tap is still being handled or that this screen isn't focused.
    // Such a tap is neither tracked nor allowed to close the keyboard.
    if (!chooseRecipient(address, 0)) return;
    trackClick(TrackingCategory.Send, 'Select Recent Recipient', {
      token_type: asset.standard,
      next_screen: next,
    });
    Keyboard.dismiss();
  });

  const isValid = isValidAddress(recipient, asset.chainId);
  // A valid address may still be refused, if `isTokenItself` matches it with the asset. Then
  // `isValid` is true and `canReceive` false: the button is disabled and the note gives the
  // reason. The address is converted only after the validity check, so `getStandardEvmAddress`
  // doesn't see half-typed text here.
  const canReceive = isValid && !isTokenItself(asset, getStandardEvmAddress(recipient));
  return (
    <ScreenBox edges={[]} px="0">
      <FlatList
        data={recents}
        keyExtractor={({ address }) => address}
        renderItem={({ item }) => <RecipientItem {...item} onPress={proceed} />}
        ListHeaderComponent={
          <>
            <SelectedToken asset={asset} />
            <RecipientInput
              chainId={asset.chainId}
              value={recipient}
              onChange={setRecipient}
              onSubmit={() => canReceive && proceed(recipient)}
            />
            {isKnsName(recipient) && (
              <RecipientAddressResolver
                name={recipient}
                onPress={address => {
                  setRecipient(address);
                  // Takes the address directly, because `recipient` still holds the typed name
                  // until the next render.
                  proceed(address);
                }}
              />
            )}
            <AddressNote text={recipient} isValid={isValid} canReceive={canReceive} />
            <Shortcuts onScan={setRecipient} />
            {recents.length > 0 && <ListHeading>{appLabels.common.recents}</ListHeading>}
          </>
        }
        style={clearOfBars({ paddingBottom: BUTTON_SPACE + bottom })}
        contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: BUTTON_SPACE + bottom }}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
      />
      <NextButton
        title={asset.isFungible ? label.enterAmount : appLabels.common.confirm}
        disabled={!canReceive}
        onPress={() => proceed(recipient)}
      />
    </ScreenBox>
  );
}

/**
 * A fungible asset shows its name and symbol, such as "Kestrel (KEL)", and another one just its
 * name. The no-break space keeps the symbol on the same line as the last word of the name.
 */
const SelectedToken = ({ asset }: { asset: Transmission }) => (
  <View flexDirection="row" alignItems="center" gap="12" py="16">
    <TokenBadge source={asset.logoUrl} chainId={asset.chainId} size={36} />
    <View flex={1}>
      <Text variant="body-s" color="text-subdued">
        {appLabels.selectToken.sending}
      </Text>
      <Text variant="body-m-strong" numberOfLines={2}>
        {asset.isFungible
          ? `${toName(asset.name)}\u00a0(${toUnit(asset.symbol)})`
          : toLabel(asset.name)}
      </Text>
    </View>
  </View>
);

interface RecipientInputProps {
  chainId: number;
  value: string;
  onChange: (text: string) => void;
  onSubmit: () => void;
}

function RecipientInput({ chainId, value, onChange, onSubmit }: RecipientInputProps) {
  const input = useRef<TextInputInstance>(null);
  // Asks for the focus through `requestInteractions` and not straight on mounting, when the screen
  // may still be sliding in. The returned value serves as the cleanup of the effect.
  useEffect(() => requestInteractions(() => input.current?.focus()), []);
  const { play: shake, animatedStyle } = useShakeAnimation();

  const paste = async () => {
    // A clipboard that can't be read counts as empty text, so a failure takes the same path as
    // unusable content and doesn't reject.
    const text = readTypedAddress(await clipboard.getText().catch(() => ''));
    // The rest of this screen works with the `0x` spelling. A pasted `KESTREL_PREFIX` followed by
    // "ab12…" becomes "0xab12…"; text without that prefix stays as it is.
    const recipient = text.startsWith(KESTREL_PREFIX) ? text.replace(KESTREL_PREFIX, '0x') : text;
    // Anything but an address for this chain or a name shakes the field and leaves its text alone.
    // Accepted text just fills the field, and the user still has to confirm it.
    if (!isValidAddress(recipient, chainId) && !isKnsName(recipient)) return shake();
    trackClick(TrackingCategory.Send, 'Paste Address');
    onChange(recipient);
  };

  return (
    <ReanimatedView style={animatedStyle}>
      <DefaultTextInput
        ref={input}
        placeHolder={label.recipientPlaceHolder}
        accessibilityLabel={label.recipientPlaceHolder}
        value={value}
        onChangeText={text => onChange(readTypedAddress(text))}
        onClear={() => onChange('')}
        onSubmitEditing={onSubmit}
        spellCheck={false}
        suffixComponent={
          value ? undefined : (
            <Button
              variant="subtle"
              size="small"
              containerStyle={{ marginRight: -8 }}
              prefixIcon={<ClipboardText size={16} />}
              onPress={paste}
            >
              {appLabels.common.paste}
            </Button>
          )
        }
      />
    </ReanimatedView>
  );
}

/** Longer than a pause between two digits, when an address is typed by hand. */
const TYPING_PAUSE_MS = 1500;

/**
 * `canReceive` implies `isValid`, since the form computes one from the other. `describeAddress`
 * relies on this when it tests `canReceive` first.
 */
interface AddressNoteProps {
  text: string;
  isValid: boolean;
  canReceive: boolean;
}

/** The note below the recipient's field. `undefined` for a name and for an empty field. */
function describeAddress({ text, isValid, canReceive }: AddressNoteProps) {
  if (canReceive) return label.isValidAddress;
  // Reached by an address that is well formed but was refused for this asset.
  if (isValid) return appLabels.requestErrors.ownAddress;
  return text && !isKnsName(text) ? label.isInvalidAddress : undefined;
}

function AddressNote(props: AddressNoteProps) {
  // True from a change of the text until it has rested for 1500 ms, because the delayed copy lags
  // behind.
  const isTyping = useDebounce(props.text, { wait: TYPING_PAUSE_MS }) !== props.text;
  const note = describeAddress(props);
  if (!note) return null;
  // Just the note about an invalid address waits, since an address typed by hand is invalid up to
  // its last character. As soon as the text is a valid address, its note appears without delay.
  if (isTyping && !props.isValid) {
    // As high as the note, so that the recipients below don't move under a finger when it appears. The padding is as
    // wide as the note's icon and the gap after it, so that the text wraps alike.
    return (
      <Text variant="body-s" pl="20" opacity={0} aria-hidden>
        {note}
      </Text>
    );
  }
  // The text is the key, so a different note is mounted anew and fades in, while typing that leads
  // to the same note doesn't restart the animation.
  return (
    <ReanimatedView key={note} entering={FadeIn} exiting={FadeOut.duration(50)}>
      <RecipientNote isGood={props.canReceive}>{note}</RecipientNote>
    </ReanimatedView>
  );
}

/** Other ways to choose a recipient: from the contacts or by a QR code. */
function Shortcuts({ onScan }: { onScan: (text: string) => void }) {
  const navigation = useCompositedMainNavigation();
  return (
    <View flexDirection="row" gap="8" mt="12">
      <Button
        variant="subtle"
        size="small"
        prefixIcon={<AddressBook size={16} />}
        onPress={() => {
          trackClick(TrackingCategory.Send, 'Select from Contacts');
          navigation.navigate('RecipientList');
        }}
      >
        {appLabels.common.contacts}
      </Button>
      <Button
        variant="subtle"
        size="small"
        prefixIcon={<Scan size={16} />}
        onPress={() => {
          trackClick(TrackingCategory.Send, 'Scan QR');
          // A scan receives `setRecipient`, so its text lands in the field and goes through the
          // same checks as typed text. It doesn't open the next step.
          navigation.navigate('ScanQR', { from: ScanFrom.RECIPIENT, onScan });
          Keyboard.dismiss();
        }}
      >
        {appLabels.common.scan}
      </Button>
    </View>
  );
}

interface NextButtonProps {
  title: string;
  disabled: boolean;
  onPress: () => void;
}

/** Stays at the lower edge, and the list fades out behind it. */
function NextButton({ title, disabled, onPress }: NextButtonProps) {
  const { bottom } = useSafeAreaInsets();
  // Appending "00" makes the same colour fully transparent, such as "#ffffff" to "#ffffff00". This
  // needs a colour of six hex digits. The gradient starts 32 above the button's block and is
  // opaque at 40% of its height. It takes no touches and the outer view passes them on, so rows
  // behind it can still be tapped.
  const background = useSorrel().colors['background-default'];
  return (
    <View
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      px="20"
      style={{ pointerEvents: 'box-none' }}
    >
      <LinearGradient
        colors={[`${background}00`, background]}
        locations={[0, 0.4]}
        style={{
          position: 'absolute',
          left: 0,
          right: 0,
          top: -32,
          bottom: 0,
          pointerEvents: 'none',
        }}
      />
      <Button disabled={disabled} onPress={onPress} containerStyle={{ marginBottom: 16 + bottom }}>
        {title}
      </Button>
    </View>
  );
}
