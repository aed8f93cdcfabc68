import { pluralize } from 'app/amounts/formatNumbers';
import { truncateAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { Hash } from 'app/design-system/icons/Hash';
import { Newspaper } from 'app/design-system/icons/Newspaper';
import { PokerChip } from 'app/design-system/icons/PokerChip';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import { commonLabel } from 'app/design-system/labels/appLabels';
import type { Collection } from 'app/holdings/collections/Collection';
import { CopyableText, InfoRow, NetworkName, nameStandard } from '../InfoRow';

/** What a collection is, and how much of it the account holds. */
export const CollectionOverview = ({ collection }: { collection: Collection }) => (
  <View px="24">
    <Text role="heading" variant="label-m" textTransform="uppercase" mb="4">
      {collection.name}
    </Text>
    <InfoRow icon={Newspaper} label="Contract address">
      <CopyableText
        label="Copy contract address"
        text={collection.address}
        toast={commonLabel.copiedAddress}
      >
        {truncateAddress(collection.address)}
      </CopyableText>
    </InfoRow>
    <InfoRow icon={Hash} label="Owned">
      {countItems(collection.amount)}
    </InfoRow>
    <InfoRow icon={PokerChip} label="Token Standard">
      {nameStandard(collection.standard)}
    </InfoRow>
    <InfoRow icon={ShareNetwork} label="Network">
      <NetworkName chainId={collection.chainId} />
    </InfoRow>
  </View>
);

const countItems = (amount?: number): string =>
  amount === undefined ? FallbackString : `${amount} ${pluralize(amount, 'item')}`;
