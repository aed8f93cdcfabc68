/*
 * Shows the rules for a new password in two columns and marks those that the typed text already
 * meets. Each render validates the whole password again and compares the broken codes with the
 * fixed table of rules, so no state is kept here. The rows get only a flag and a text, and don't
 * know the password.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Info } from 'app/design-system/icons/Info';
import appLabels from 'app/design-system/labels/appLabels';
import { PasswordValidateCode, passwordValidator } from '../rules/recoveryPassword';

const texts = appLabels.passwordRules;

/**
 * A broken rule whose code isn't listed here would stay invisible to the user, so a new code in
 * the validator needs an entry too.
 */
const COLUMNS = [
  [
    { code: PasswordValidateCode.MIN_LENGTH_REQUIRED, text: texts.minLength },
    { code: PasswordValidateCode.MISSING_UPPER_CASE, text: texts.upperCase },
    { code: PasswordValidateCode.MISSING_LOWER_CASE, text: texts.lowerCase },
  ],
  [
    { code: PasswordValidateCode.MISSING_NUMBER, text: texts.number },
    { code: PasswordValidateCode.MISSING_SPECIAL_CHARACTER, text: texts.symbol },
  ],
];

type PasswordValidationViewProps = Omit<ViewProps, 'children'> & { password: string };

/** What a new password must have, ticked off while it is typed. */
export function PasswordValidationView({ password, ...props }: PasswordValidationViewProps) {
  // Holds the codes of the rules that fail. With only `MISSING_NUMBER` in it, four rows are ticked
  // and one is not.
  const broken = passwordValidator(password);
  return (
    <View flexDirection="row" gap="12" {...props}>
      {COLUMNS.map((items, column) => (
        <View key={column} flex={1} gap="8">
          {items.map(({ code, text }) => (
            <PasswordRule key={code} isMet={!broken.includes(code)} text={text} />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The row is one element for screen readers. Its label puts into words what sighted users see from
 * icon and colour.
 */
export function PasswordRule({ isMet, text }: { isMet: boolean; text: string }) {
  const Icon = isMet ? CheckCircle : Info;
  return (
    <View
      flexDirection="row"
      alignItems="center"
      gap="8"
      accessible
      role="img"
      aria-label={`${text}: ${isMet ? 'yes' : 'not yet'}`}
    >
      <Icon size={16} weight="fill" color={isMet ? 'icon-success' : 'icon-subdued'} />
      <Text variant="body-s" color={isMet ? 'text-success' : 'text-subdued'} flexShrink={1}>
        {text}
      </Text>
    </View>
  );
}
