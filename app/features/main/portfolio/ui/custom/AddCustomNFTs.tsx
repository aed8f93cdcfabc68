/*
 * Lets the user import an NFT collection by network, contract address and token ID. The form
 * controller holds the values and checks them against the schema, while the inner components reach
 * the same form through context. A submit passes the checked values to the import action; on
 * success the screen returns to the portfolio, reloads the collections and shows a toast. If the
 * screen unmounts while an import is running, the import is aborted.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { readTypedAddress } from 'app/chains/rules/readTypedAddress';
import { useCurrentChainConfigId } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { Button, ReanimatedView, ScreenBox, View } from 'app/design-system';
import { Form } from 'app/design-system/form/Form';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { ClearButton } from 'app/design-system/input/DefaultTextInput';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions, useLongWait } from 'app/design-system/time/waiting';
import { importCustomCollection } from 'app/holdings/collections/customCollections';
import { isTokenId } from 'app/holdings/collections/listCustomCollections';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { isAddress } from 'kits/chains';
import { readNumber } from 'kits/readNumber';
import { useEffect, useRef } from 'react';
import { useFormContext, useFormState, useWatch } from 'react-hook-form';
import { z } from 'zod';
import { FieldLabel } from './FieldLabel';
import { NetworkCard } from './NetworkCard';

const label = appLabels.addCustomNFTs;
const TOAST_MS = 3000;

/**
 * The order of the steps matters: each text is normalized first and checked afterwards, so the
 * import receives the normalized address and token ID, not the raw input. Spaces around a token ID
 * therefore don't make it invalid.
 */
const $form = z.object({
  chainConfigId: z.string(),
  contractAddress: z.string().overwrite(readTypedAddress).refine(isAddress, label.address.error),
  tokenId: z
    .string()
    .trim()
    .transform(text => readNumber(text))
    .refine(isTokenId, label.tokenId.error),
});

/**
 * The values after the schema's transforms, which is what the submit handler receives.
 */
type NftForm = z.output<typeof $form>;

/** The form for adding a custom collection, by one NFT that the account holds. */
export const AddCustomNFTs = () => (
  <Form.Controller<NftForm>
    mode="onTouched"
    resolver={zodResolver($form)}
    defaultValues={{ chainConfigId: useCurrentChainConfigId(), contractAddress: '', tokenId: '' }}
  >
    <AddCustomNFTsForm />
  </Form.Controller>
);

/**
 * Each id must be a key of the form's schema, because it connects the input, its help text and its
 * clear button to the same value. The const assertion keeps the ids as literal types, so a wrong
 * one fails to compile.
 */
const FIELDS = [
  {
    id: 'contractAddress',
    testID: 'idAddressAddCustomNFTs',
    keyboardType: 'default',
    ...label.address,
  },
  {
    id: 'tokenId',
    testID: 'idTokenIDAddCustomNFTs',
    keyboardType: 'number-pad',
    ...label.tokenId,
  },
] as const;

function AddCustomNFTsForm() {
  const { setValue, resetField, setFocus } = useFormContext<NftForm>();
  // Watched rather than read once, so that the network card is rendered again when the user picks
  // another network.
  const chainConfigId = useWatch<NftForm, 'chainConfigId'>({ name: 'chainConfigId' });
  // Resetting brings back the empty default and also removes the field's error. The focus is then
  // set on the input, so that the user can type a new value at once.
  const clear = (id: keyof NftForm) => {
    resetField(id);
    setFocus(id);
  };
  return (
    <ScreenBox px="0" backgroundColor="surface-subdued">
      <View px="20" zIndex={1}>
        <TopHeader>{label.screenTitle}</TopHeader>
      </View>
      <CustomKeyboardAwareScrollView
        style={{ flex: 1 }}
        contentContainerStyle={{ paddingHorizontal: 20 }}
      >
        <NetworkCard
          configId={chainConfigId}
          onChange={config => setValue('chainConfigId', getChainConfigId(config))}
        />
        {FIELDS.map(({ id, testID, keyboardType, label: name, placeholder }) => (
          <View key={id}>
            <FieldLabel isRequired>{name}</FieldLabel>
            <Form.Input
              id={id}
              testID={testID}
              keyboardType={keyboardType}
              height={48}
              lessRounded
              accessibilityLabel={name}
              placeholder={placeholder}
              suffixComponent={({ field }) =>
                field.value && <ClearButton onPress={() => clear(id)} />
              }
            />
            <Form.HelpText id={id} />
          </View>
        ))}
      </CustomKeyboardAwareScrollView>
      <Buttons />
      <ToastContainer $custom topInset={0} />
    </ScreenBox>
  );
}

function Buttons() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['collections']);
  const [, avoidKeyboard] = useKeyboardAvoidingStyles({ bottomInset: SafeInset.bottom });
  const { isSubmitting } = useFormState<NftForm>();
  const isSlow = useLongWait(isSubmitting);
  // A ref, because the cleanup below is created once, on mount, and must still find the import
  // that was started later.
  const running = useRef<{ abort(): void }>(undefined);
  // Cancels the import if the user leaves before the chain has responded.
  useEffect(() => () => running.current?.abort(), []);
  const add = async (form: NftForm) => {
    const importing = dispatch(importCustomCollection(form));
    // Stored before the wait begins. If it were stored afterwards, leaving the screen in the
    // meantime would find nothing to abort.
    running.current = importing;
    // The result is awaited without unwrapping, so a rejected or aborted import arrives as an
    // action and doesn't throw. Without a truthy payload the form stays as it is.
    const { payload: isImported } = await importing;
    if (!isImported) return;
    // The user may have opened another screen on top during the wait, and that one must not be
    // popped. The reload and the toast below don't depend on the focus, since the collection has
    // been added either way.
    if (navigation.isFocused()) navigation.popTo('Home', { screen: 'Portfolio' });
    requestInteractions(() => {
      void reload();
      Toast.arise({ content: label.successMessage, intent: 'success', duration: TOAST_MS });
    });
  };
  return (
    <ReanimatedView flexDirection="row" gap="16" py="8" px="20" style={avoidKeyboard}>
      <Button
        flex={1}
        variant="subtle"
        containerProps={{ testID: 'btnCancelNFT' }}
        onPress={() => navigation.goBack()}
      >
        {label.cancelButton}
      </Button>
      <Form.Button<NftForm>
        flex={1}
        disabled={isSubmitting}
        loading={isSlow}
        containerProps={{ testID: 'btnImportNFT' }}
        onSubmit={add}
      >
        {label.importButton}
      </Form.Button>
    </ReanimatedView>
  );
}
