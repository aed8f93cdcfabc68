import { commonLabel } from 'app/design-system/labels/appLabels';

/** Names in a sentence: "Kestrel, Ethereum and Base". */
export const formatStringSequence = (names: readonly string[]): string =>
  names.reduce((text, name, index) => {
    if (index > 0 && index === names.length - 1) return `${text} ${commonLabel.and} ${name}`;
    return text ? `${text}, ${name}` : name;
  }, '');
