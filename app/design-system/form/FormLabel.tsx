import { ReanimatedText, type ReanimatedTextProps } from '../base/ReanimatedText';

export function FormLabel(props: ReanimatedTextProps) {
  return <ReanimatedText variant="body-s" color="text-subdued" {...props} />;
}
