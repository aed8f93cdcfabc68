/*
 * Lists the custom networks from the store and leads to the form that adds or edits them. Rows
 * don't change anything themselves but pass their config back to the list, which navigates or
 * removes. A removal must be confirmed first. Afterwards nothing is updated by hand, since the
 * rows are drawn from what `useCustomChainConfigs` returns.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { removeCustomRPC } from 'app/chains/state/chainThunks';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useCustomChainConfigs } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { PencilSimple } from 'app/design-system/icons/PencilSimple';
import { Plus } from 'app/design-system/icons/Plus';
import { Trash } from 'app/design-system/icons/Trash';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { confirmByAlert } from 'app/platform/alert/confirmByAlert';

const label = appLabels.customRpc.customRpcList;

/** The custom networks, with buttons to add, edit and delete them. */
export function CustomRPCList(props: ViewProps) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const configs = useCustomChainConfigs();
  // Asks first and stops silently if the user declines. The ID comes from `getChainConfigId`,
  // which also provides the row's key, so the removed network is the one whose row was pressed.
  const remove = async (config: ChainConfig) => {
    if (await askToRemove()) await dispatch(removeCustomRPC(getChainConfigId(config)));
  };
  return (
    <View gap="16" {...props}>
      {configs.length > 0 && (
        <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase">
          {label.headerTitle}
        </Text>
      )}
      {configs.map(config => (
        <CustomRPCItem
          key={getChainConfigId(config)}
          data={config}
          onEdit={data => navigation.navigate('AddEditCustomRPC', { mode: 'edit', data })}
          onDelete={remove}
        />
      ))}
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        alignSelf="flex-start"
        gap="8"
        onPress={() => navigation.navigate('AddEditCustomRPC', { mode: 'add' })}
      >
        <Plus size={16} />
        <Text variant="body-s-strong">{label.addButton}</Text>
      </StyledTouchableOpacity>
    </View>
  );
}

/**
 * Resolves to the user's answer, and `remove` goes on only if it is truthy. `label` here is the
 * list's own set of texts, shared with the heading and the add button.
 */
const askToRemove = () =>
  confirmByAlert({
    title: label.confirmDelete.title,
    message: label.confirmDelete.description,
    cancel: label.confirmDelete.cancelButton,
    agree: label.confirmDelete.confirmButton,
    isAgreePreferred: true,
  });

type CustomRPCItemProps = ViewProps & {
  /**
   * The network to show. Its `displayName` also goes into the accessibility labels, so that a
   * screen reader can tell the buttons of one row from those of the next.
   */
  data: ChainConfig;
  /**
   * Receives the whole config and not just its ID, because the list passes it on as the route's
   * `data`, from which the form takes its starting values.
   */
  onEdit: (config: ChainConfig) => void;
  /**
   * Called as soon as the bin is pressed. The row asks nothing, so the receiver has to get the
   * confirmation.
   */
  onDelete: (config: ChainConfig) => void;
};

/**
 * The text column takes the remaining width, and its two texts are cut to one line each, so a long
 * URL can't push the buttons out of the row. View props from the caller come last and override the
 * row's own style.
 */
const CustomRPCItem = ({ data, onEdit, onDelete, ...props }: CustomRPCItemProps) => (
  <View
    flexDirection="row"
    alignItems="center"
    p="16"
    borderRadius="12"
    backgroundColor="surface-secondary-default"
    {...props}
  >
    <ChainBadge chainConfig={data} />
    <View flex={1} mx="12">
      <Text variant="body-s-strong" numberOfLines={1}>
        {data.displayName}
      </Text>
      <Text variant="body-xs" color="text-subdued" numberOfLines={1}>
        {data.rpcUrl}
      </Text>
    </View>
    <StyledTouchableOpacity
      accessibilityLabel={`Edit ${data.displayName}`}
      onPress={() => onEdit(data)}
    >
      <PencilSimple size={20} />
    </StyledTouchableOpacity>
    <StyledTouchableOpacity
      ml="8"
      accessibilityLabel={`Delete ${data.displayName}`}
      onPress={() => onDelete(data)}
    >
      <Trash size={20} />
    </StyledTouchableOpacity>
  </View>
);
