import { zodResolver } from '@hookform/resolvers/zod';
import { getChainConfigId } from 'app/chains/rules/chainConfigId';
import { getChainConfigById } from 'app/chains/state/readChains';
import { useCurrentChainConfigId } from 'app/chains/ui/useChainConfigs';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { Button, ReanimatedView, ScreenBox, Text } from 'app/design-system';
import { Form } from 'app/design-system/form/Form';
import { ScreenHeader } from 'app/design-system/header/ScreenHeader';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import { useKeyboardAvoidingStyles } from 'app/design-system/keyboard/useKeyboardAvoidingStyles';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { importCustomToken } from 'app/holdings/tokens/customTokens';
import { tokensApi } from 'app/holdings/tokensApi';
import { usePortfolioReload } from 'app/holdings/ui/usePortfolioReload';
import { isAddress } from 'kits/chains';
import { useFormContext, useWatch } from 'react-hook-form';
import { Keyboard } from 'react-native';
import { z } from 'zod';
import { NetworkCard } from './NetworkCard';

const label = appLabels.addCustomToken;

const $addCustomTokenSchema = z.object({
  configId: z.string(),
  address: z.string().trim().refine(isAddress, label.addressError),
  symbol: z.string().nullish(),
  decimals: z.string(label.decimalsError).regex(/^\d+$/, label.decimalsError),
});

type TokenForm = z.output<typeof $addCustomTokenSchema>;

/** Adds a token that no list knows. */
export const AddCustomToken = () => (
  <Form.Controller<TokenForm>
    resolver={zodResolver($addCustomTokenSchema)}
    defaultValues={{ configId: useCurrentChainConfigId(), address: '', symbol: '', decimals: '' }}
  >
    <AddCustomTokenForm />
  </Form.Controller>
);

function AddCustomTokenForm() {
  const navigation = useCompositedMainNavigation();
  const { setValue, resetField } = useFormContext<TokenForm>();
  const configId = useWatch<TokenForm, 'configId'>({ name: 'configId' });
  const lookUp = useLookup();
  return (
    <ScreenBox px="0" backgroundColor="surface-subdued">
      <ScreenHeader mt="12" px="16" onPressPrefixButton={() => navigation.goBack()}>
        {label.title}
      </ScreenHeader>
      <CustomKeyboardAwareScrollView
        style={{ flex: 1 }}
        contentContainerStyle={{ paddingHorizontal: 20 }}
      >
        <NetworkCard
          configId={configId}
          onChange={config => {
            // What was typed is of the other network.
            for (const name of ['address', 'symbol', 'decimals'] as const) resetField(name);
            setValue('configId', getChainConfigId(config));
          }}
        />
        <Label isRequired>{label.address}</Label>
        <Form.Input
          id="address"
          {...FIELD}
          accessibilityLabel={label.address}
          placeholder={label.addressPlaceholder}
          onBlur={lookUp}
        />
        <Form.HelpText id="address" />
        <Label isRequired>{label.decimals}</Label>
        <Form.Input
          id="decimals"
          {...FIELD}
          accessibilityLabel={label.decimals}
          placeholder={label.decimalsPlaceholder}
          keyboardType="number-pad"
        />
        <Form.HelpText id="decimals" />
        <Label>{label.symbol}</Label>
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

const FIELD = { height: 48, lessRounded: true } as const;

const Label = ({ isRequired = false, children }: { isRequired?: boolean; children: string }) => (
  <Form.Label mt="12">
    {children}
    {isRequired && <Text color="text-critical">{'\u00a0*'}</Text>}
  </Form.Label>
);

/** Fills in what the server knows of the typed address. It can be changed afterwards. */
function useLookup() {
  const dispatch = useAppDispatch();
  const { getValues, setValue } = useFormContext<TokenForm>();
  return async () => {
    const { configId, address: typed } = getValues();
    const address = typed.trim();
    const chainId = getChainConfigById(configId)?.chainId;
    if (chainId === undefined || !isAddress(address)) return;
    const { initiate } = tokensApi.endpoints.searchTokenByAddress;
    const { data: token } = await dispatch(initiate({ chainId, address }, { subscribe: false }));
    const isOutdated = getValues('address') !== typed || getValues('configId') !== configId;
    if (!token || isOutdated) return;
    Keyboard.dismiss();
    setValue('symbol', token.symbol);
    if (token.decimals === undefined) return;
    setValue('decimals', String(token.decimals), { shouldValidate: true });
  };
}

function AddCustomTokenButton() {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const reload = usePortfolioReload(['fungibles']);
  const [, avoidKeyboard] = useKeyboardAvoidingStyles({ bottomInset: SafeInset.bottom });
  const add = async (form: TokenForm) => {
    if (!(await dispatch(importCustomToken(form)).unwrap())) return;
    navigation.popTo('Home', { screen: 'Portfolio' });
    requestInteractions(() => void reload());
  };
  return (
    <ReanimatedView flexDirection="row" gap="16" py="8" px="20" style={avoidKeyboard}>
      <Button flex={1} variant="subtle" onPress={() => navigation.goBack()}>
        {commonLabel.cancel}
      </Button>
      <Form.Button<TokenForm> flex={1} onSubmit={add}>
        {label.importButton}
      </Form.Button>
    </ReanimatedView>
  );
}
