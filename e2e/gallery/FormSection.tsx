/*
 * Wires a small form to a schema: the inputs, help texts and button find their field through the
 * surrounding controller, not through props passed between them. A valid submission lands in local
 * state and is shown below, next to the name as it is being typed.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { Text } from 'app/design-system';
import { Form } from 'app/design-system/form/Form';
import { useState } from 'react';
import { z } from 'zod';
import { Example } from './Example';

/**
 * The keys must match the `id` of the inputs and help texts. "Al" is too short, "Bob" with exactly
 * 3 letters passes, and so does a name of 12.
 */
const schema = z.object({
  name: z.string().min(3, 'At least 3 letters').max(12, 'At most 12 letters'),
  url: z.url('This is no address'),
});
/**
 * Both fields start empty, which the schema rejects, so the form begins invalid.
 */
const defaultValues = { name: '', url: '' };

export function FormSection() {
  const [saved, setSaved] = useState('nothing yet');
  return (
    <Form.Controller resolver={zodResolver(schema)} defaultValues={defaultValues}>
      <Example title="The button waits until the form is valid">
        <Form.Label>Name</Form.Label>
        <Form.Input id="name" aria-label="Name" placeholder="Wallet name" />
        <Form.HelpText id="name" mb="L" defaultText="3 to 12 letters" validText="Good name" />
        <Form.Label>Address</Form.Label>
        <Form.Input id="url" aria-label="Address" placeholder="https://" />
        <Form.HelpText id="url" mb="L" />
        <Form.Button onSubmit={({ name }) => setSaved(name)}>Save</Form.Button>
      </Example>
      <Form.Aux<typeof defaultValues>>
        {({ watch }) => <Text>Typed: {watch('name')}</Text>}
      </Form.Aux>
      <Text>Saved: {saved}</Text>
    </Form.Controller>
  );
}
