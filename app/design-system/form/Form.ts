import { FormAux } from './FormAux';
import { FormButton } from './FormButton';
import { FormController } from './FormController';
import { FormHelpText } from './FormHelpText';
import { FormInput } from './FormInput';
import { FormLabel } from './FormLabel';

/** The parts of a form. All but `Controller` stand inside one. */
export const Form = {
  Controller: FormController,
  Input: FormInput,
  Label: FormLabel,
  HelpText: FormHelpText,
  Button: FormButton,
  Aux: FormAux,
};
