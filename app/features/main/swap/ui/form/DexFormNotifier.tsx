/*
 * Picks at most one notice, in a fixed order: tokens on two different chains come first, then a
 * failed quote request, then a high price impact. The first two are critical and consist of text
 * alone, while the third is a warning with the impact percentage beside it. When none of them
 * applies, nothing is rendered.
 */
import { Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView } from 'app/design-system/base/View';
import { Warning } from 'app/design-system/icons/Warning';
import { WarningOctagon } from 'app/design-system/icons/WarningOctagon';
import appLabels from 'app/design-system/labels/appLabels';
import type { ReactNode } from 'react';
import { FadeInDown } from 'react-native-reanimated';
import { useDexChainIds } from '../useDexForm';
import { useIsDexQuotesError, useQuoted } from '../useQuotes';
import { DexPriceImpact } from './DexPriceImpact';

const label = appLabels.dexNotices;
const HIGH_SEVERITY = 3;

/** Shows why there is no quote, or warns that the swap would move the price far. */
export function DexFormNotifier() {
  const [sold, bought] = useDexChainIds();
  // Without a quote or a price impact the severity counts as 0. That is below the threshold of 3,
  // so no warning appears.
  const severity = useQuoted(({ priceImpact }) => priceImpact?.severity) ?? 0;
  const error = useIsDexQuotesError();
  // Both ids must be known, because a side with no token gives `undefined`, which would otherwise
  // count as a different chain.
  if (sold !== undefined && bought !== undefined && sold !== bought) {
    return <Notice text={label.crossChain} />;
  }
  if (error) {
    // The error is searched as serialized text, so the code is found at whatever depth it is
    // nested.
    const isUnroutable = JSON.stringify(error).includes('ROUTE_NOT_FOUND');
    return <Notice text={isUnroutable ? label.noRoute : label.error} />;
  }
  if (severity < HIGH_SEVERITY) return null;
  return (
    <Notice text={label.highImpact} isWarning>
      <DexPriceImpact />
    </Notice>
  );
}

interface NoticeProps {
  text: string;
  isWarning?: boolean;
  children?: ReactNode;
}

function Notice({ text, isWarning = false, children }: NoticeProps) {
  const Icon = isWarning ? Warning : WarningOctagon;
  const kind = isWarning ? 'warning' : 'critical';
  return (
    <ReanimatedView
      entering={FadeInDown}
      role="alert"
      flexDirection="row"
      alignItems="center"
      mt="12"
      p="12"
      gap="8"
      borderRadius="8"
      borderWidth={1}
      borderColor={`border-${kind}`}
      backgroundColor={`surface-${kind}`}
    >
      <Announced content={text} />
      <Icon weight="fill" size={20} color={`icon-${kind}`} />
      <View flex={1} flexDirection="row" flexWrap="wrap">
        <Text color="text-subdued">{text}</Text>
        {children}
      </View>
    </ReanimatedView>
  );
}
