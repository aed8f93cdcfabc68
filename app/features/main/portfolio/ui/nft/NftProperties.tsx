/*
 * Lists an NFT's traits as small tiles, or renders nothing if it has none. For the KNS collection,
 * the traits named in `PRICES` are converted to the user's currency; other values appear as they
 * are.
 */
import { formatBalanceToExactValue, withCurrencySymbol } from 'app/amounts/formatNumbers';
import { KNS_COLLECTION_ADDRESS } from 'app/core/config/buildConfig';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { useCurrency } from 'app/core/settings/settingsAccess';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { Divider } from 'app/design-system/line/Divider';
import type { NftItem } from 'app/holdings/collections/NftItem';
import { Heading } from '../Heading';

/** Traits of KNS names that contain a price, in US dollars with 18 decimals. */
const PRICES = ['Renewal Fee', 'Domain Price'];

export function NftProperties({ nft: { collectionAddress, metadata } }: { nft: NftItem }) {
  const traits = metadata?.attributes ?? [];
  // Only the constant is lowercased, so this relies on `collectionAddress` being in lower case
  // already.
  const isName = collectionAddress === KNS_COLLECTION_ADDRESS.toLowerCase();
  if (traits.length === 0) return null;
  return (
    <>
      <Divider my="24" />
      <Heading>{appLabels.nftDetails.properties}</Heading>
      <View flexDirection="row" flexWrap="wrap" gap="8" mt="8">
        {traits.map(({ traitType, value }, index) => (
          <View
            key={index}
            maxWidth="100%"
            gap="4"
            px="12"
            py="8"
            borderRadius="12"
            backgroundColor="surface-neutral-opacity"
          >
            <Text variant="body-s" color="text-subdued" textTransform="capitalize">
              {traitType}
            </Text>
            {isName && PRICES.includes(traitType) ? (
              <Price value={value} />
            ) : (
              <Text variant="body-s-strong" textTransform="capitalize">
                {value}
              </Text>
            )}
          </View>
        ))}
      </View>
    </>
  );
}

function Price({ value }: { value: string }) {
  const [{ code }] = useCurrency();
  // Without an exchange rate, the amount is multiplied by 0.
  const rate = useAppSelector(selectExchangeRate) ?? 0;
  // `Number('')` is 0, so blank text has to be ruled out separately. Text such as 'free' isn't a
  // number and is shown unchanged.
  const isPrice = value.trim() !== '' && Number.isFinite(Number(value));
  // A value of 5000000000000000000 is 5 dollars, and at a rate of 1.5 it becomes 7.5 in the user's
  // currency.
  const price = withCurrencySymbol(code, formatBalanceToExactValue(value, 18) * rate);
  return <Text variant="body-s-strong">{isPrice ? price || FallbackString : value}</Text>;
}
