import { formatAddress } from 'app/chains/rules/formatAddress';
import { SettingLayout, type SettingLayoutProps } from 'app/design-system/layout/SettingLayout';
import { NameResolverText } from './NameResolverText';

type AccountSettingLayoutProps = Omit<SettingLayoutProps, 'title' | 'subtitle'> & {
  address: string;
  /** What the user calls the account. */
  title?: string;
};

/** A row in a card of settings that stands for an account. */
export const AccountSettingLayout = ({ address, title, ...props }: AccountSettingLayoutProps) => (
  <SettingLayout
    title={
      <NameResolverText
        address={address}
        fallbackName={title}
        variant="body-s-strong"
        numberOfLines={1}
      />
    }
    subtitle={formatAddress(address)}
    {...props}
  />
);
