/*
 * Shows the token chosen for one side of the swap with the account's balance, or a placeholder
 * that asks for a choice. Both open the token list for the same field. The side that is sold also
 * gets a button that enters the largest amount. The balance and that button each read the balance
 * through useDexBalance, so they work from the same source.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Button, Text, View } from 'app/design-system';
import { PlusCircle } from 'app/design-system/icons/PlusCircle';
import appLabels from 'app/design-system/labels/appLabels';
import { useLongWait } from 'app/design-system/time/waiting';
import { BouncingPressable } from 'app/design-system/touchable/BouncingPressable';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { getCurrencyAddress } from 'kits/swap';
import { useState } from 'react';
import { FadeInRight } from 'react-native-reanimated';
import { Field } from '../../state/dexSlice';
import type { DexToken } from '../../state/dexToken';
import { selectIsUnlisted } from '../../state/selectDexToken';
import { sellAll } from '../../state/sellAll';
import { openDexTokenList } from '../tokens/openDexTokenList';
import { useDexField } from '../useDexForm';
import { useDexBalance, useDexTokenFallback } from '../useDexTokens';

const label = appLabels.dex;

/** The token of one side, and the account's balance of it. */
export function DexCurrencySelector({ field }: { field: Field }) {
  const id = useDexField(field);
  const token = useDexTokenFallback(id);
  // A link may have chosen the token, and anybody can give a token the name of another one. So its address is shown.
  const isUnlisted = useAppSelector(state => selectIsUnlisted(state, id));
  const choose = () => openDexTokenList(field);
  // Comes after the hooks, which have to run whether or not there is a token. Below this line, the
  // token is known to exist, so the balance and the button can require it.
  if (!token) return <Placeholder field={field} onPress={choose} />;
  const { currency, logoUri } = token;
  return (
    <View flexDirection="row" alignItems="center" justifyContent="space-between" p="16" gap="12">
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        flexShrink={1}
        gap="8"
        onPress={choose}
      >
        <TokenBadge source={logoUri} chainId={currency.chainId} size={32} />
        <View flexShrink={1}>
          <Text variant="h6" numberOfLines={1}>
            {currency.symbol}
          </Text>
          {isUnlisted && !currency.isNative && (
            <Text variant="body-xs" color="text-warning" numberOfLines={1}>
              {formatAddress(getCurrencyAddress(currency))}
            </Text>
          )}
          <DexBalance token={token} />
        </View>
      </StyledTouchableOpacity>
      {field === Field.TokenIn && <MaxButton token={token} />}
    </View>
  );
}

/**
 * While the balance is unknown, both the amount and the symbol are empty. The fixed height keeps
 * the line's place, so the panel doesn't jump when the balance arrives.
 */
function DexBalance({ token: { currency } }: { token: DexToken }) {
  const balance = useDexBalance(currency);
  return (
    <View height={20}>
      <PrettyAmount
        variant="body-s-strong"
        color="text-subdued"
        suffix={balance?.currency.symbol ?? ''}
      >
        {balance?.toExact()}
      </PrettyAmount>
    </View>
  );
}

/**
 * Stands in for the whole row, so it shows neither a balance nor the button for the largest
 * amount. Its title tells the two sides apart: one sells, the other receives.
 */
const Placeholder = ({ field, onPress }: { field: Field; onPress: () => void }) => (
  <BouncingPressable
    entering={FadeInRight}
    flexDirection="row"
    alignItems="center"
    p="16"
    gap="8"
    // No wider than its text, because the button that reverses the pair overlaps this area.
    containerProps={{ role: 'button', alignSelf: 'flex-start' }}
    onPress={onPress}
  >
    <PlusCircle weight="fill" color="icon-disable" size={32} />
    <View>
      <Text variant="h6">{field === Field.TokenIn ? label.sell : label.receive}</Text>
      <Text color="text-subdued">{label.selectToken}</Text>
    </View>
  </BouncingPressable>
);

/** Enters the largest amount that the account can sell. */
function MaxButton({ token: { currency } }: { token: DexToken }) {
  const dispatch = useAppDispatch();
  const balance = useDexBalance(currency);
  // Disables the button as soon as it is pressed, so a second press can't start the same work
  // again.
  const [isBusy, setBusy] = useState(false);
  // Follows isBusy with a delay, so a quick answer doesn't make the loading indicator flash.
  const isSlow = useLongWait(isBusy);
  const press = async () => {
    // Without a known balance, a press does nothing and the button stays enabled.
    if (!balance) return;
    setBusy(true);
    // Passes the whole balance and leaves it to sellAll to enter the amount. The button stays
    // disabled until that is done.
    await dispatch(sellAll(balance));
    setBusy(false);
  };
  return (
    <Button variant="subtle" size="small" disabled={isBusy} loading={isSlow} onPress={press}>
      {label.max}
    </Button>
  );
}
