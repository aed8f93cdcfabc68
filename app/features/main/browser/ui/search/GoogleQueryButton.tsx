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
  /** Asked at the press: what is typed may be ahead of what is shown for it. */
  getText: () => string;
  /** Called before the search: its page may be in front already. */
  onSearch?: () => void;
};

/** Looks for a text in the web, in the browser's own tab. */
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
