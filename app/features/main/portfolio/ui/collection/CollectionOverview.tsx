/*
 * Shows the details of one collection as a heading and a column of labelled rows. Everything comes
 * from the collection prop, and the component keeps no state. The name goes through toName before
 * it is displayed, and the amount and the standard are turned into text by small helpers.
 */
import { pluralize } from 'app/amounts/formatNumbers';
import { toName } from 'app/core/untrustedTexts/untrustedTexts';
import { Text, View } from 'app/design-system';
import { Hash } from 'app/design-system/icons/Hash';
import { PokerChip } from 'app/design-system/icons/PokerChip';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import appLabels from 'app/design-system/labels/appLabels';
import type { Collection } from 'app/holdings/collections/Collection';
import { ContractRow, InfoRow, NetworkName, nameStandard } from '../InfoRow';

const label = appLabels.collectionDetails;

/** The details of a collection, and how many of its NFTs the account holds. */
export const CollectionOverview = ({ collection }: { collection: Collection }) => (
  <View px="24">
    <Text role="heading" variant="label-m" textTransform="uppercase" mb="4">
      {toName(collection.name)}
    </Text>
    <ContractRow label={label.contractAddress} address={collection.address} />
    <InfoRow icon={Hash} label={label.owned}>
      {countItems(collection.amount)}
    </InfoRow>
    <InfoRow icon={PokerChip} label={label.standard}>
      {nameStandard(collection.standard)}
    </InfoRow>
    <InfoRow icon={ShareNetwork} label={label.network}>
      <NetworkName chainId={collection.chainId} />
    </InfoRow>
  </View>
);

/**
 * Only undefined counts as unknown and gives the fallback text. An amount of 0 is a known answer
 * and is still printed as a number with its noun.
 */
const countItems = (amount?: number): string =>
  amount === undefined ? FallbackString : `${amount} ${pluralize(amount, 'item')}`;
