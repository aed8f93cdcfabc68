import { ThemeProvider } from '@shopify/restyle';
import { dark } from 'app/design-system/theme/SorrelTheme';

export function App() {
  return <ThemeProvider theme={dark}>{null}</ThemeProvider>;
}
