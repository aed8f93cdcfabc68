/*
 * Offers two switches and a way to the preferences for transactions. The switches get their values
 * differently: the news switch reads the store and changes it through `setTopic`, while special
 * offers come from `usePreferences` for all accounts and are sent with its `update`.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showGeneralError } from 'app/core/toast/toasts';
import { ScreenBox, ScrollView } from 'app/design-system';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionGroup } from 'app/design-system/list/OptionGroup';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { selectAllAccounts } from 'app/wallets/state/selectWallets';
import { NEWS_TOPIC } from '../../state/notificationsSlice';
import { setTopic } from '../../state/setTopic';
import { SwitchRow } from './SwitchRow';
import { usePreferences } from './usePreferences';

const label = appLabels.notificationPreferences;

/** Which messages the device gets. */
export function NotificationPreferences() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  // Selects a boolean and not the list, so a change to other topics does not render the screen
  // again.
  const followsNews = useAppSelector(({ notifications }) =>
    notifications.subscribedTopics.includes(NEWS_TOPIC),
  );
  const accounts = useAppSelector(selectAllAccounts);
  // `preferences` is undefined until it has loaded. The `&&` below passes that on, so the row can
  // tell loading from off, while loaded preferences without the field count as off.
  const { preferences, isSending, update, retry } = usePreferences(accounts);
  // Only the message is left to do here: on failure, `setTopic` has already put the switch back,
  // and it resolves to `false` instead of rejecting.
  const followNews = async (isOn: boolean) => {
    if (!(await dispatch(setTopic(NEWS_TOPIC, isOn)))) showGeneralError();
  };
  return (
    <ScreenBox px="0" edges={['bottom']}>
      <ScrollView contentContainerStyle={{ padding: 20 }}>
        <OptionGroup>
          <SwitchRow
            label={label.updateFromBrindle.label}
            subtitle={label.updateFromBrindle.description}
            name={label.updateFromBrindle.label}
            isOn={followsNews}
            onChange={followNews}
          />
          <SwitchRow
            label={label.specialOffers.label}
            subtitle={label.specialOffers.description}
            name={label.specialOffers.label}
            isOn={preferences && (preferences.receive_special_offers ?? false)}
            isBusy={isSending}
            onRetry={retry}
            onChange={receive_special_offers => update({ receive_special_offers })}
          />
          <OptionItem
            label={label.transactionUpdate.label}
            subtitle={label.transactionUpdate.description}
            suffix={<CaretRight size={24} color="icon-subdued" />}
            onPress={() => navigation.navigate('TransactionUpdatePreferences')}
          />
        </OptionGroup>
      </ScrollView>
    </ScreenBox>
  );
}
