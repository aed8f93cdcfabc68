import { Navigate } from 'app/core/navigation/rootNavigate';
import { Button } from 'app/design-system';
import type { ButtonProps } from 'app/design-system/button/Button';
import { GoogleIcon } from 'app/design-system/icons/GoogleIcon';
import appLabels from 'app/design-system/labels/appLabels';
import { Keyboard } from 'react-native';
import { builtSearchUri } from '../../rules/uris';
import { Browser } from '../../state/Browser';

const texts = appLabels.browserSearch;

type GoogleQueryButtonProps = Omit<ButtonProps, 'children' | 'onPress'> & {
  /** Called at the press: the typed text may be newer than the one whose results are shown. */
  getText: () => string;
  /**
   * Called before the search opens. Don't wait for a change of the tab instead: the same search may already be in
   * front.
   */
  onSearch?: () => void;
};

/** Searches the web for a text, in a tab of the wallet's browser. */
export function GoogleQueryButton({ getText, onSearch, ...props }: GoogleQueryButtonProps) {
  const search = () => {
    const text = getText();
    Keyboard.dismiss();
    onSearch?.();
    if (text) {
      Browser.show(builtSearchUri(text), { reactiveIfExist: true });
      return;
    }
    Navigate.home({ screen: 'Browser' });
    Toast.arise({ content: texts.emptyQuery, intent: 'warning' });
  };
  return (
    <Button variant="subtle" prefixIcon={<GoogleIcon size={16} />} onPress={search} {...props}>
      {texts.searchTheWeb}
    </Button>
  );
}
