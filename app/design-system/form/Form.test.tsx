/*
 * Tests the form parts together, through a real controller with a zod schema and simulated typing.
 * Each test opens the same two fields and adds the part it examines as children, then checks what
 * the user would see or what the callbacks received.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { render, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { z } from 'zod';
import { SorrelProvider } from '../theme/SorrelProvider';
import { Form } from './Form';

/**
 * An empty `name` fails but an empty `note` passes, so the form starts out invalid because of
 * `name` alone.
 */
const schema = z.object({
  name: z.string().min(3, 'At least 3 letters'),
  note: z.string().max(5, 'At most 5 letters'),
});

async function openForm(children: ReactNode) {
  await render(
    <SorrelProvider>
      <Form.Controller resolver={zodResolver(schema)} defaultValues={{ name: '', note: '' }}>
        <Form.Input id="name" testID="name" />
        <Form.Input id="note" testID="note" />
        {children}
      </Form.Controller>
    </SorrelProvider>,
  );
  const user = userEvent.setup();
  // `type` adds to the text already in the field, so typing "Ad" and then "a" gives "Ada".
  return { type: (id: string, text: string) => user.type(screen.getByTestId(id), text), user };
}

test('the button is enabled once every field is valid, and submits their values', async () => {
  const onSubmit = jest.fn();
  const { type, user } = await openForm(<Form.Button onSubmit={onSubmit}>Save</Form.Button>);
  // A function, so that each check queries the current button.
  const button = () => screen.getByRole('button', { name: 'Save' });

  await type('name', 'Ad');
  expect(button()).toBeDisabled();
  await type('name', 'a');
  expect(button()).toBeEnabled();
  // These 8 letters exceed the limit of 5, so one invalid field disables the button though `name`
  // is valid.
  await type('note', 'too long');
  expect(button()).toBeDisabled();
  await user.clear(screen.getByTestId('note'));
  await user.press(button());
  // Submitting validates asynchronously before it calls `onSubmit`, hence the wait.
  await waitFor(() => expect(onSubmit).toHaveBeenCalledWith({ name: 'Ada', note: '' }));
});

test.each([
  ['a hint before anything is typed', '', {}, 'Hint'],
  ["the failing rule's message", 'Ad', {}, 'At least 3 letters'],
  ['a custom error text in place of the message', 'Ad', { errorText: 'Too short' }, 'Too short'],
  ['the hint if errors are hidden', 'Ad', { critical: false }, 'Hint'],
  ['praise for a valid entry', 'Ada', {}, 'Good'],
])('the help line shows %s', async (_why, typed, props, line) => {
  const { type } = await openForm(
    <Form.HelpText id="name" testID="help" defaultText="Hint" validText="Good" {...props} />,
  );
  // The empty case leaves the field untouched, so it has neither an error nor a changed value.
  if (typed) await type('name', typed);
  expect(screen.getByTestId('help')).toHaveTextContent(line);
});

test('typing re-renders the field and what reads its value, and nothing else of the form', async () => {
  // Stands in for the content of an unrelated field: a call means that this field was rendered
  // again.
  const drawOther = jest.fn(() => null);
  const { type } = await openForm(
    <>
      <Form.Input id="other" prefixComponent={drawOther} />
      <Form.Aux>{({ watch }) => <Form.Label testID="copy">{watch('name')}</Form.Label>}</Form.Aux>
    </>,
  );
  await type('name', 'Ada');
  // Forgets the calls from mounting and from the first entry, during which `name` goes from
  // invalid to valid. The text typed next keeps it valid, so just the effect of a changed value is
  // measured.
  drawOther.mockClear();
  await type('name', ' Lovelace');
  expect(screen.getByTestId('copy')).toHaveTextContent('Ada Lovelace');
  expect(drawOther).not.toHaveBeenCalled();
});
