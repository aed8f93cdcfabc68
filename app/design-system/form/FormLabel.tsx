/*
 * Small, subdued text for labels; both defaults yield to the caller's props.
 */
import { ReanimatedText, type ReanimatedTextProps } from '../base/Text';

export function FormLabel(props: ReanimatedTextProps) {
  return <ReanimatedText variant="body-s" color="text-subdued" {...props} />;
}
