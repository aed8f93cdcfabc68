import { AutoLock } from 'app/lock/ui/AutoLock';
import type { ComponentType } from 'react';
import { AccountSection } from './AccountSection';
import { AmountSection } from './AmountSection';
import { ButtonSection } from './ButtonSection';
import { ChoiceSection } from './ChoiceSection';
import { FeedbackSection } from './FeedbackSection';
import { FormSection } from './FormSection';
import { HeaderSection } from './HeaderSection';
import { InputSection } from './InputSection';
import { KeypadSection } from './KeypadSection';
import { LayoutSection } from './LayoutSection';
import { NetworkSection } from './NetworkSection';
import { PieceSection } from './PieceSection';
import { PopOverSection } from './PopOverSection';
import { RowSection } from './RowSection';
import { ScreenSection } from './ScreenSection';
import { SheetSection } from './SheetSection';
import { TabBarSection } from './TabBarSection';
import { TabSection } from './TabSection';
import { TextSection } from './TextSection';
import { TokenSection } from './TokenSection';

/** The gallery's sections. The URL names the one to show: "/?section=texts". */
export const sections: Record<string, ComponentType> = {
  accounts: AccountSection,
  headers: HeaderSection,
  layouts: LayoutSection,
  networks: NetworkSection,
  buttons: ButtonSection,
  choices: ChoiceSection,
  feedback: FeedbackSection,
  forms: FormSection,
  inputs: InputSection,
  keypads: KeypadSection,
  screens: ScreenSection,
  popovers: PopOverSection,
  settings: AutoLock,
  sheets: SheetSection,
  amounts: AmountSection,
  pieces: PieceSection,
  rows: RowSection,
  tabBar: TabBarSection,
  tabs: TabSection,
  texts: TextSection,
  tokens: TokenSection,
};
