import { isValidElement, type ReactNode } from 'react';
import { type FieldError, get, useFormState } from 'react-hook-form';
import { Announced } from '../base/Announced';
import { Text } from '../base/Text';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';

type FormHelpTextProps = Omit<ReanimatedViewProps, 'id' | 'children'> & {
  /** The name of the form field that the text belongs to. */
  id: string;
  defaultText?: ReactNode;
  /** Shown once the user has changed the field and no rule fails. */
  validText?: ReactNode;
  /** Shown in place of the failing rule's own message. */
  errorText?: ReactNode;
  /** Whether to show errors. */
  critical?: boolean;
  children?: (state: { isValid: boolean; isError: boolean }) => ReactNode;
};

/** The text below a field: a hint, a confirmation or an error. */
export function FormHelpText({
  id,
  defaultText,
  validText,
  errorText,
  critical = true,
  children,
  ...props
}: FormHelpTextProps) {
  const { errors, dirtyFields } = useFormState({ name: id });
  const error: FieldError | undefined = get(errors, id);
  const message = error?.message ?? '';
  const isError = critical && message !== '';
  const isValid = Boolean(get(dirtyFields, id)) && message === '';

  const renderLine = () => {
    if (children) return children({ isValid, isError });
    if (isError) return toLine(errorText ?? message, 'text-critical');
    if (isValid && validText) return toLine(validText, 'text-success');
    return toLine(defaultText, 'text-subdued');
  };

  return (
    <ReanimatedView aria-live="polite" {...props}>
      <Announced content={isError && (errorText ?? message)} knownAs="live" />
      {renderLine()}
    </ReanimatedView>
  );
}

function toLine(content: ReactNode, color: ColorKey) {
  if (!content || isValidElement(content)) return content || null;
  return (
    <Text variant="body-s" color={color}>
      {content}
    </Text>
  );
}
