import { Children, createContext, type ReactNode } from 'react';
import { View, type ViewProps } from '../base/View';

/** Whether a row is the first or the last of its card, whose outer corners are round. */
export const CardPlace = createContext({ isFirst: true, isLast: true });

type OptionGroupProps = Omit<ViewProps, 'children'> & { children: ReactNode };

/** Rows that form one card. */
export function OptionGroup({ children, ...props }: OptionGroupProps) {
  const rows = Children.toArray(children);
  return (
    <View gap="2" {...props}>
      {rows.map((row, index) => (
        <CardPlace key={index} value={{ isFirst: index === 0, isLast: index === rows.length - 1 }}>
          {row}
        </CardPlace>
      ))}
    </View>
  );
}
