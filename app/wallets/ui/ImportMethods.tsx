/*
 * Offers a fixed list of import methods as buttons and reports the chosen one to the caller, which
 * does the import itself. The labels come from the shared texts, and the wallet limit decides
 * whether the e-mail entry can be pressed. `MethodRow` draws the inside of a button and is
 * exported, so its look can be used without the press handling.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Cloud } from 'app/design-system/icons/Cloud';
import { EnvelopeSimple } from 'app/design-system/icons/EnvelopeSimple';
import { Eye } from 'app/design-system/icons/Eye';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Scroll } from 'app/design-system/icons/Scroll';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ComponentType } from 'react';
import { useCheckWalletLimit } from './useWallets';

export const MethodType = {
  EMAIL: 'email',
  SEED_OR_PRIVATE_KEY: 'seed_or_private_key',
  CLOUD_BACKUP: 'cloud_backup',
  WATCH_ADDRESS: 'watch_address',
} as const;
/**
 * The union of the values above, under the same name as the object. An entry added to `MethodType`
 * joins the union by itself, but it needs its own line in `methods` to be shown.
 */
export type MethodType = (typeof MethodType)[keyof typeof MethodType];

const texts = appLabels.login.methods;

/**
 * The order here is the order on the screen. Each spread brings in the `title` and `description`
 * that the row displays.
 */
const methods = [
  { type: MethodType.EMAIL, ...texts.email, Icon: EnvelopeSimple },
  { type: MethodType.CLOUD_BACKUP, ...texts.cloudBackup, Icon: Cloud },
  { type: MethodType.SEED_OR_PRIVATE_KEY, ...texts.seedOrPrivateKey, Icon: Scroll },
  { type: MethodType.WATCH_ADDRESS, ...texts.watchAddress, Icon: Eye },
];

type ImportMethodsProps = Omit<ViewProps, 'children'> & {
  /**
   * Isn't called for a disabled method, since the touchable ignores presses then.
   */
  onMethodSelected: (type: MethodType) => void;
};

/**
 * The ways to import a wallet. Import by e-mail is disabled once the device has a Ziveder wallet: there can be only
 * one.
 */
export function ImportMethods({ onMethodSelected, ...props }: ImportMethodsProps) {
  const { mpcReachLimit } = useCheckWalletLimit();
  // Only e-mail depends on the limit. Once it is reached, `EMAIL` gives false, so its button is
  // disabled and drawn at opacity 0.5; `WATCH_ADDRESS` gives true in either case and stays at 1.
  const isAvailable = (type: MethodType) => type !== MethodType.EMAIL || !mpcReachLimit;
  return (
    <View gap="12" {...props}>
      {methods.map(({ type, Icon, title, description }) => (
        <StyledTouchableOpacity
          key={type}
          disabled={!isAvailable(type)}
          px="16"
          py="12"
          borderRadius="card"
          backgroundColor="surface-secondary-default"
          opacity={isAvailable(type) ? 1 : 0.5}
          hitSlop={0}
          onPress={() => onMethodSelected(type)}
        >
          <MethodRow Icon={Icon} title={title} description={description} />
        </StyledTouchableOpacity>
      ))}
    </View>
  );
}

type MethodRowProps = {
  Icon: ComponentType<IconProps>;
  title: string;
  description: string;
};

/**
 * Has no press handling of its own, so whoever uses it has to wrap it in something touchable. The
 * text column takes the width left beside the 40-wide circle, so a long description wraps instead
 * of pushing past the edge.
 */
export function MethodRow({ Icon, title, description }: MethodRowProps) {
  return (
    <View flexDirection="row" alignItems="center" gap="12">
      <View
        width={40}
        height={40}
        alignItems="center"
        justifyContent="center"
        borderRadius="circle"
        backgroundColor="surface-highlight-subdued"
      >
        <Icon size={16} weight="fill" color="blue-3" />
      </View>
      <View flex={1}>
        <Text variant="body-m">{title}</Text>
        <Text variant="body-s" color="text-subdued">
          {description}
        </Text>
      </View>
    </View>
  );
}
