import type { ComponentType } from 'react';
import { ButtonSection } from './ButtonSection';
import { ChoiceSection } from './ChoiceSection';
import { InputSection } from './InputSection';
import { KeypadSection } from './KeypadSection';
import { ScreenSection } from './ScreenSection';
import { SheetSection } from './SheetSection';
import { TextSection } from './TextSection';

/** What the gallery can show, by the name that its address gives: "/?section=texts". */
export const sections: Record<string, ComponentType> = {
  buttons: ButtonSection,
  choices: ChoiceSection,
  inputs: InputSection,
  keypads: KeypadSection,
  screens: ScreenSection,
  sheets: SheetSection,
  texts: TextSection,
};
