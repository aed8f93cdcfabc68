/*
 * Lets the user import a fungible token by network, address, decimals and an optional symbol. When
 * the address field loses the focus, a lookup tries to fill in the symbol and decimals, first from
 * the server and then from the contract. On submit the contract is read again and compared with
 * the form before the import is dispatched. Both paths wait only for a limited time and then check
 * whether the screen is still focused, because the user can edit the form or leave in the
 * meantime. A successful import returns to the portfolio and reloads the fungible tokens.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { readTypedAddress } from 'app/chains/rules/readTypedAddress';
import { getChainConfigById, isKnownChain } from 'app/chains/state/readChains';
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
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { importCustomToken } from 'app/holdings/tokens/customTokens';
import { tokensApi } from 'app/holdings/tokensApi';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { isAddress } from 'kits/chains';
import { readNumber } from 'kits/readNumber';
import { waitAtMost } from 'kits/waitAtMost';
import { useFormContext, useFormState, useWatch } from 'react-hook-form';
import { Keyboard } from 'react-native';
import { z } from 'zod';
import { FieldLabel } from './FieldLabel';
import { NetworkCard } from './NetworkCard';

const label = appLabels.addCustomToken;
/**
 * Inclusive: 255 passes the check below and 256 is refused.
 */
const MOST_DECIMALS = 255;
/** For how long the form waits for a server or a chain. */
const ANSWER_LIMIT_MS = 5_000;

/**
 * The address is normalized before it is checked. For the decimals, the digit pattern must come
 * before the numeric comparison: it refuses signs, points and empty text, whereas Number('') would
 * be 0 and pass. The symbol may be missing, since neither the lookup nor the user has to supply
 * one.
 */
const $addCustomTokenSchema = z.object({
  configId: z.string(),
  address: z
    .string()
    .overwrite(readTypedAddress)
    // The native coin is always listed and can't be added.
    .refine(text => isAddress(text) && text !== NativeTokenAddress, label.addressError),
  symbol: z.string().nullish(),
  decimals: z
    .string(label.decimalsError)
    .transform(text => readNumber(text))
    .refine(text => /^\d+$/.test(text) && Number(text) <= MOST_DECIMALS, label.decimalsError)
    // "0007" is 7.
    .transform(text => String(Number(text))),
});

/**
 * The values after the transforms, so decimals is still a string, but one of plain digits without
 * leading zeros.
 */
type TokenForm = z.output<typeof $addCustomTokenSchema>;

export const AddCustomToken = () => (
  <Form.Controller<TokenForm>
    resolver={zodResolver($addCustomTokenSchema)}
    defaultValues={{ configId: useCurrentChainConfigId(), address: '', symbol: '', decimals: '' }}
  >
    <AddCustomTokenForm />
  </Form.Controller>
);

function AddCustomTokenForm() {
  const { setValue, resetField } = useFormContext<TokenForm>();
  const configId = useWatch<TokenForm, 'configId'>({ name: 'configId' });
  // Created here, inside the form's context, because the lookup reads and writes the fields
  // through it.
  const lookUp = useLookup();
  return (
    <ScreenBox px="0" backgroundColor="surface-subdued">
      <View px="20" zIndex={1}>
        <TopHeader>{label.title}</TopHeader>
      </View>
      <CustomKeyboardAwareScrollView
        style={{ flex: 1 }}
        contentContainerStyle={{ paddingHorizontal: 20 }}
      >
        <NetworkCard
          configId={configId}
          onChange={config => {
            // The fields describe a token on the previous network.
            for (const name of ['address', 'symbol', 'decimals'] as const) resetField(name);
            // A lookup that is still waiting for the previous network compares its configId with
            // this new one and then drops its answer.
            setValue('configId', getChainConfigId(config));
          }}
        />
        <FieldLabel isRequired>{label.address}</FieldLabel>
        <Form.Input
          id="address"
          {...FIELD}
          accessibilityLabel={label.address}
          placeholder={label.addressPlaceholder}
          onBlur={lookUp}
          suffixComponent={({ field }) =>
            field.value && <ClearButton onPress={() => resetField('address')} />
          }
        />
        <Form.HelpText id="address" />
        <FieldLabel isRequired>{label.decimals}</FieldLabel>
        <Form.Input
          id="decimals"
          {...FIELD}
          accessibilityLabel={label.decimals}
          placeholder={label.decimalsPlaceholder}
          keyboardType="number-pad"
        />
        <Form.HelpText id="decimals" />
        <FieldLabel>{label.symbol}</FieldLabel>
        <Form.Input
          id="symbol"
          {...FIELD}
          accessibilityLabel={label.symbol}
          placeholder={label.symbolPlaceholder}
        />
      </CustomKeyboardAwareScrollView>
      <AddCustomTokenButton />
      <ToastContainer $custom topInset={0} />
    </ScreenBox>
  );
}

/**
 * The look that the three inputs share.
 */
const FIELD = { height: 48, lessRounded: true } as const;

/**
 * Used by both the lookup and the submit. The contract module is loaded on the first call, and the
 * time limit covers only the reading, not the loading. Callers must accept an empty result, which
 * they treat as no answer from the chain.
 */
async function readContract(chainId: number, address: string) {
  const { readTokenContract } = await import('app/holdings/tokens/tokenContracts');
  return waitAtMost(ANSWER_LIMIT_MS, readTokenContract(chainId, address));
}

/** Fills in the token's symbol and decimals, from the server or else from the contract. */
function useLookup() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const { getValues, setValue, setError } = useFormContext<TokenForm>();
  return async () => {
    // The raw text is kept beside the normalized address, because the field still holds the raw
    // text when the two are compared after the waits.
    const { configId, address: typed } = getValues();
    const address = readTypedAddress(typed);
    const chainId = getChainConfigById(configId)?.chainId;
    // An unfinished or invalid address ends the lookup silently. Reporting it is left to the
    // schema.
    if (chainId === undefined || !isAddress(address)) return;
    // With subscribe set to false, the request leaves no cache subscription behind that would have
    // to be released later.
    const { initiate } = tokensApi.endpoints.searchTokenByAddress;
    // The server must not learn of a chain that only a custom network has.
    const question =
      isKnownChain(chainId) && dispatch(initiate({ chainId, address }, { subscribe: false }));
    // For a chain that isn't known, question is false and the server is skipped.
    const served = question && (await waitAtMost(ANSWER_LIMIT_MS, question))?.data;
    // The contract is asked only when the server gave nothing, one after the other. In the worst
    // case the two waits add up to 5 + 5 = 10 seconds, which is why the form is compared again
    // below.
    const contract = served ? undefined : await readContract(chainId, address);
    // Without this check a late answer would fill in the symbol and decimals of one token beside
    // the address or network of another.
    const isOutdated = getValues('address') !== typed || getValues('configId') !== configId;
    if (isOutdated || !navigation.isFocused()) return;
    // Compared strictly with false: if the server answered or the chain didn't, contract is
    // undefined and says nothing about the address.
    if (contract?.isToken === false) return setError('address', { message: label.addressError });
    const token = served || contract;
    if (!token) return;
    Keyboard.dismiss();
    // An empty symbol doesn't overwrite what the user may have typed.
    if (token.symbol) setValue('symbol', token.symbol);
    // Only undefined means unknown. A token with 0 decimals goes on and fills in "0".
    if (token.decimals === undefined) return;
    // Validated at once, so that an error left over from an earlier value disappears.
    setValue('decimals', String(token.decimals), { shouldValidate: true });
  };
}

function AddCustomTokenButton() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  const [, avoidKeyboard] = useKeyboardAvoidingStyles({ bottomInset: SafeInset.bottom });
  const { setError } = useFormContext<TokenForm>();
  const { isSubmitting } = useFormState<TokenForm>();
  // Runs only with values that have passed the schema. The contract has the last word on whether
  // the address is a token and on its decimals; if it doesn't answer in time, the import goes
  // ahead with the user's values.
  const add = async (form: TokenForm) => {
    const chainId = getChainConfigById(form.configId)?.chainId;
    // If the chain doesn't respond now, the decimals are still checked before the token is sent.
    const contract = chainId === undefined ? undefined : await readContract(chainId, form.address);
    // Leaving the screen during the check gives up the import, as nothing has been dispatched yet.
    if (!navigation.isFocused()) return;
    if (contract) {
      // If the contract doesn't state its decimals, the form's own value stands in, so the
      // comparison below can't fail.
      const { isToken, decimals = Number(form.decimals) } = contract;
      if (!isToken) return setError('address', { message: label.addressError });
      // With 18 in the form and 6 in the contract, the import stops and the message under the
      // field ends with 6. The field isn't corrected, so the user has to confirm the value by
      // changing it.
      if (decimals !== Number(form.decimals)) {
        return setError('decimals', { message: `${label.otherDecimals} ${decimals}` });
      }
    }
    // The name has no field in the form. It comes from the contract and is undefined if that
    // didn't answer.
    const token = { ...form, name: contract?.name };
    // A falsy result keeps the form open with its values.
    if (!(await dispatch(importCustomToken(token)).unwrap())) return;
    navigation.popTo('Home', { screen: 'Portfolio' });
    requestInteractions(() => void reload());
  };
  return (
    <ReanimatedView flexDirection="row" gap="16" py="8" px="20" style={avoidKeyboard}>
      <Button flex={1} variant="subtle" onPress={() => navigation.goBack()}>
        {commonLabel.cancel}
      </Button>
      <Form.Button<TokenForm> flex={1} disabled={isSubmitting} onSubmit={add}>
        {label.importButton}
      </Form.Button>
    </ReanimatedView>
  );
}
