/*
 * Draws the QR code of the current account or of a payment request, with the details and the
 * actions to save, share or set an amount. `useReceiveCode` supplies the address, the optional
 * request and the text to encode, and the rest follows from which of them are present. An expired
 * request is covered by an overlay whose button stores a new expiry. The same view serves the
 * deposit screen and the screen that shows only the code.
 */
import { useRoute } from '@react-navigation/native';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useActiveChainConfigs } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { NamedIconButton } from 'app/design-system/button/NamedIconButton';
import { QrCode } from 'app/design-system/code/QrCode';
import { DownloadSimple } from 'app/design-system/icons/DownloadSimple';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import { PencilSimple } from 'app/design-system/icons/PencilSimple';
import { ShareFat } from 'app/design-system/icons/ShareFat';
import { Warning } from 'app/design-system/icons/Warning';
import appLabels from 'app/design-system/labels/appLabels';
import { useScreenWidth } from 'app/design-system/screen/screenSizes';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { RECEIVE_QR_EXPIRATION } from 'app/transactions/paymentRequest/erc681';
import { setExpiry } from 'app/transactions/receiveSlice';
import { useReducer, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { AddressCard, RequestCard } from './codeCards';
import { useQrPicture } from './useQrPicture';
import { useReceiveCode } from './useReceiveCode';

const label = appLabels.myQr;

/**
 * The upper limit for the code's side. A screen 400 wide gives 0.64 * 400 = 256, while one 600
 * wide would give 384 and is held at 320.
 */
const LARGEST_CODE = 320;
const ACTION_NAME = { color: 'text-subdued' } as const;

/** The QR code for payments to the current account. It can request a certain amount. */
export function MyQRCodeView(props: ViewProps) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  // Tells which screen holds the view. It becomes the `flow` of the request steps, so the last of
  // them returns to this same screen: "Deposit" for the deposit screen, otherwise "MyQRCode".
  const { name: host } = useRoute();
  // Points at the view around the code alone, so the overlay, its sibling, stays out of the
  // picture. That view is marked as not collapsable because React Native may otherwise leave a
  // pure layout view out of the native tree, and there would be nothing to capture.
  const area = useRef<HostInstance>(null);
  // `request` is undefined when the code stands for the plain address. `text` is undefined when no
  // code can be made: a message then fills the same square, saving and sharing are disabled, and
  // the overlay is left out.
  const { address, request, text } = useReceiveCode();
  const { save, share } = useQrPicture(area);
  const size = Math.min(0.64 * useScreenWidth(), LARGEST_CODE);
  // The passing of time doesn't cause a render. `RequestCard` gets this as `onExpire`, and the
  // raised count makes the view render again, so `isExpired` is computed with the current clock.
  const [, lookAgain] = useReducer((count: number) => count + 1, 0);
  // The moment of expiry itself counts as expired, as it does in `DurationCounter`. A code without
  // a request doesn't expire.
  const isExpired = request !== undefined && Date.now() >= request.expiry;

  // Stands below the hooks, because React needs them to run in the same order on each render, with
  // or without an address.
  if (!address) return null;
  // The centre of the code shows the token's badge only if the request's asset has a logo, and the
  // Kestrel logo otherwise. A request also gets a wider quiet zone, 20 instead of 12.
  return (
    <View alignItems="center" gap="16" px="20" {...props}>
      <View>
        {/* Saved as a JPEG, which has no transparency: the background becomes white. */}
        <View ref={area} collapsable={false}>
          {text === undefined ? (
            <View width={size} height={size} justifyContent="center">
              <Text role="alert" variant="body-s" color="text-critical" textAlign="center">
                {label.wrongDecimals}
              </Text>
            </View>
          ) : (
            <QrCode
              text={text}
              label={request ? label.requestCode : label.code}
              size={size}
              quietZone={request ? 20 : 12}
              logo={
                request?.asset.logoUrl ? (
                  <TokenBadge source={request.asset.logoUrl} size={44} />
                ) : (
                  <KestrelLogo size={48} />
                )
              }
            />
          )}
        </View>
        {isExpired && text && (
          <ExpiredOverlay onRenew={() => dispatch(setExpiry(Date.now() + RECEIVE_QR_EXPIRATION))} />
        )}
      </View>
      {request && <RequestCard request={request} isExpired={isExpired} onExpire={lookAgain} />}
      <AddressCard address={address} />
      <View flexDirection="row" justifyContent="space-around" alignSelf="stretch">
        <NamedIconButton textProps={ACTION_NAME} name={label.save} disabled={!text} onPress={save}>
          <DownloadSimple size={20} />
        </NamedIconButton>
        <NamedIconButton
          textProps={ACTION_NAME}
          name={label.setAmount}
          onPress={() =>
            navigation.navigate('SelectNetwork', {
              flow: host === 'Deposit' ? 'Deposit' : 'MyQRCode',
            })
          }
        >
          <PencilSimple size={20} />
        </NamedIconButton>
        <NamedIconButton
          textProps={ACTION_NAME}
          name={label.share}
          disabled={!text}
          onPress={share}
        >
          <ShareFat size={20} />
        </NamedIconButton>
      </View>
      <Disclaimer />
    </View>
  );
}

/** Covers the code on the screen, but isn't part of the saved image. */
const ExpiredOverlay = ({ onRenew }: { onRenew: () => void }) => (
  <View
    position="absolute"
    top={0}
    left={0}
    right={0}
    bottom={0}
    alignItems="center"
    justifyContent="center"
    gap="12"
    borderRadius="16"
    style={{ backgroundColor: 'rgba(14, 17, 22, 0.92)' }}
  >
    <Warning size={48} color="icon-warning" />
    <Button size="small" onPress={onRenew}>
      {label.regenerate}
    </Button>
  </View>
);

/**
 * Shows the disclaimer and the badges of the active networks. Screen readers meet the badges as
 * one image, labelled with the names joined by commas.
 */
function Disclaimer() {
  // Networks without a logo are dropped before both uses, so the spoken names match the badges on
  // the screen.
  const chains = useActiveChainConfigs({ sorted: true }).filter(({ logoUrl }) => logoUrl);
  return (
    <View alignItems="center" gap="8">
      <Text variant="body-s" color="text-subdued" textAlign="center">
        {label.disclaimer}
      </Text>
      <View
        role="img"
        aria-label={chains.map(({ displayName }) => displayName).join(', ')}
        flexDirection="row"
        flexWrap="wrap"
        justifyContent="center"
        gap="8"
      >
        {chains.map(config => (
          <ChainBadge
            key={config.chainId}
            chainConfig={config}
            size={20}
            cdnType="plain"
            borderless
          />
        ))}
      </View>
    </View>
  );
}
