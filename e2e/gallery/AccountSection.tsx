/*
 * Shows address pictures, account rows and resolved names side by side, each in several states.
 * The states are set through props on fixed addresses, so the section keeps no state of its own.
 * The web and the phone drawings get the same generated names in the same order, which lets the
 * two grids be compared picture by picture.
 */
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { MarblePicture as PhonePicture } from 'app/design-system/avatar/MarblePicture.native';
import { AccountAvatar } from 'app/wallets/ui/AccountAvatar';
import { AccountInfo } from 'app/wallets/ui/AccountInfo';
import { KNSResolver } from 'app/wallets/ui/KNSResolver';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { Example } from './Example';

const ALICE = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const BOB = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
/**
 * Used where an account has no name to show: once with a piece of its own at the end of the row,
 * once with the address as fallback.
 */
const NAMELESS = '0x3c44cdddb6a900fa2b585dd299e03d12fa4293bc';

/**
 * Makes a repeatable address of 40 hex digits from a small index. Index 0 gives 3 ** 7 * 7919 =
 * 17318853, which is `10843c5` in hex, and 33 characters of the repeated filler go in front. Up to
 * index 13 the number has at most 11 digits, so all addresses here share their first 29 digits and
 * differ only near the end. The products stay far below 2 ** 53, so they are exact.
 */
const toAddress = (index: number) =>
  `0x${((index + 3) ** 7 * 7919).toString(16).padStart(40, 'a5d3c')}`;

export function AccountSection() {
  return (
    <>
      <Example title="Pictures of addresses, in sizes, and the current one">
        <View flexDirection="row" flexWrap="wrap" gap="S">
          {Array.from({ length: 14 }, (_, index) => (
            <MarbleAvatar key={index} name={toAddress(index)} />
          ))}
          {[16, 20, 32, 64].map(size => (
            <MarbleAvatar key={size} name={toAddress(5)} size={size} />
          ))}
          <AccountAvatar address={ALICE} isCurrentAccount />
        </View>
      </Example>
      <Example title="The same as phones draw them">
        <View flexDirection="row" flexWrap="wrap" gap="S">
          {Array.from({ length: 14 }, (_, index) => (
            <PhonePicture key={index} name={toAddress(index)} size={40} />
          ))}
          {[16, 20, 32, 64].map(size => (
            <PhonePicture key={size} name={toAddress(5)} size={size} />
          ))}
        </View>
      </Example>
      <Example title="Accounts: chosen, to copy, with a piece of its own">
        <View>
          <AccountInfo address={ALICE} selected />
          <AccountInfo address={BOB} showCopyAddress />
          <AccountInfo
            address={NAMELESS}
            suffixComponent={<Text color="text-subdued">0.5 KEL</Text>}
          />
        </View>
      </Example>
      <Example title="Names: with a suffix, and without any">
        <NameResolverText address={BOB} suffix=" (you)" variant="body-s" />
        <NameResolverText address={NAMELESS} shouldFallbackToAddress variant="body-s" />
      </Example>
      <Example title="A typed name: looked up, found">
        <View gap="S">
          <KNSResolver name="alice.kel" isLoading />
          <KNSResolver name="alice.kel" address={ALICE} />
        </View>
      </Example>
    </>
  );
}
