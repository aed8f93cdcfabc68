/*
 * Lists the active networks and starts a new payment request on the chosen one. The choice goes
 * into the receive slice, and the token screen opens next.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useActiveChainConfigs } from 'app/chains/ui/useChainConfigs';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ScreenBox } from 'app/design-system';
import { reset, setChainId } from 'app/transactions/receiveSlice';
import { FlatList } from 'react-native';
import { ChoiceRow } from './ChoiceRow';

/** The first step of a payment request: the network. */
export function SelectNetwork() {
  // Names the screen that began the request. It is handed on from step to step, so the last one
  // knows where to return.
  const { flow } = useRoute<RouteProp<MainParams, 'SelectNetwork'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const choose = (chainId: number) => {
    // Clears what an earlier request left behind. It has to come before `setChainId`, or it would
    // discard the network just chosen.
    dispatch(reset());
    dispatch(setChainId(chainId));
    navigation.navigate('SelectReceiveToken', { flow });
  };
  // `ScreenBox` adds no safe space here, so the list pads its own end and rows can scroll through
  // the bottom area. `paddingBottom` takes precedence over `paddingVertical`: an inset of 34 gives
  // 46 below and 12 above.
  return (
    <ScreenBox edges={[]}>
      <FlatList
        data={useActiveChainConfigs({ sorted: true })}
        keyExtractor={getChainConfigId}
        renderItem={({ item }) => (
          <ChoiceRow title={item.displayName} onPress={() => choose(item.chainId)}>
            <ChainBadge chainConfig={item} size={32} cdnType="plain" />
          </ChoiceRow>
        )}
        contentContainerStyle={{ paddingVertical: 12, paddingBottom: SafeInset.bottom + 12 }}
      />
    </ScreenBox>
  );
}
