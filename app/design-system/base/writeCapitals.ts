import { device } from 'app/platform/device';
import { Children } from 'react';

/**
 * Android capitalises by the phone's language: in Turkish, "Details" becomes "DETAİLS". So this capitalises texts on
 * Android, and gives screen readers the original text. A text that contains elements, such as links, is still
 * capitalised by the system.
 */
export function writeCapitals(props: Record<string, unknown>): Record<string, unknown> {
  if (props.textTransform !== 'uppercase' || !device.isAndroid) return props;
  const parts = Children.toArray(props.children as string);
  if (parts.some(part => typeof part === 'object')) return props;
  const text = parts.join('');
  const { textTransform: _system, ...others } = props;
  return { accessibilityLabel: text, ...others, children: text.toUpperCase() };
}
