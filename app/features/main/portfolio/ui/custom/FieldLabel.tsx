/*
 * Renders a form label; a required field gets an asterisk after a non-breaking space, so it can't
 * wrap onto its own line.
 */
import { Text } from 'app/design-system';
import { Form } from 'app/design-system/form/Form';

type FieldLabelProps = { isRequired?: boolean; children: string };

export const FieldLabel = ({ isRequired = false, children }: FieldLabelProps) => (
  <Form.Label mt="12">
    {children}
    {isRequired && <Text color="text-critical">{'\u00a0*'}</Text>}
  </Form.Label>
);
