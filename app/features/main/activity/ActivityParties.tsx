/*
 * Lists the parties of an activity, one card each, in the order that `listParties` returns them. A
 * card picks its content from the party itself: a valid address gets a picture, a name and a
 * copyable address, and other text is printed as it is. A token's own logo and name come first,
 * with an avatar and a resolved name as substitutes.
 */
import { Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { ReanimatedView } from 'app/design-system/base/View';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import type { ActivityRecord } from 'app/transactions/activity/ActivityRecord';
import { type ActivityParty, listParties } from 'app/transactions/activity/describeActivity';
import { CopyableAddress } from 'app/transactions/review/CopyableAddress';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { isAddress } from 'kits/chains';
import { LinearTransition } from 'react-native-reanimated';

/** The accounts and contracts that took part in an activity. */
export const ActivityParties = ({ activity }: { activity: ActivityRecord }) => (
  <View px="20" gap="2">
    {listParties(activity).map((party, index) => (
      <PartyCard key={index} party={party} />
    ))}
  </View>
);

const EIGHT = { numberStart: 8, numberEnd: 8 };
/**
 * One size for logo and avatar keeps the text beside them aligned from card to card.
 */
const PICTURE_SIZE = 32;
/** Moves the address down when a name appears above it. */
const MAKING_ROOM = LinearTransition.springify().mass(0.4).damping(15).stiffness(200);

function PartyCard({ party: { label, address, tokenName, tokenLogo } }: { party: ActivityParty }) {
  // A party may carry text that is no address. This check keeps such text away from the avatar,
  // the name lookup and the copyable address. The avatar gets the address in lower case, so that
  // two spellings that differ only in case give it the same name.
  const isKnown = isAddress(address);
  return (
    <View p="12" gap="8" backgroundColor="surface-subdued" borderRadius="card-image">
      <Text variant="body-s" color="text-subdued">
        {label}
      </Text>
      {isKnown ? (
        <View flexDirection="row" alignItems="center" gap="12" minHeight={42}>
          {tokenLogo ? (
            <TokenBadge source={tokenLogo} size={PICTURE_SIZE} />
          ) : (
            <MarbleAvatar name={address.toLowerCase()} size={PICTURE_SIZE} />
          )}
          <View flex={1} alignItems="flex-start">
            {tokenName ? (
              <Text variant="body-s" color="text-subdued" numberOfLines={1}>
                {tokenName}
              </Text>
            ) : (
              <NameResolverText
                address={address}
                refetchOnMountOrArgChange
                variant="body-s"
                color="text-subdued"
                numberOfLines={1}
              />
            )}
            <ReanimatedView layout={MAKING_ROOM}>
              <CopyableAddress address={address} formatOption={EIGHT} />
            </ReanimatedView>
          </View>
        </View>
      ) : (
        <Text>{address}</Text>
      )}
    </View>
  );
}
