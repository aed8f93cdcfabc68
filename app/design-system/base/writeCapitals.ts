import { device } from 'app/platform/device';
import { Children } from 'react';

/**
 * Android makes capitals by the phone's language: in Turkish "Details" becomes "DETAİLS". So there they are written
 * here, and screen readers get the text as it was. One with links inside is left to the system.
 */
export function writeCapitals(props: Record<string, unknown>): Record<string, unknown> {
  if (props.textTransform !== 'uppercase' || !device.isAndroid) return props;
  const parts = Children.toArray(props.children as string);
  if (parts.some(part => typeof part === 'object')) return props;
  const text = parts.join('');
  const { textTransform: _system, ...others } = props;
  return { accessibilityLabel: text, ...others, children: text.toUpperCase() };
}
