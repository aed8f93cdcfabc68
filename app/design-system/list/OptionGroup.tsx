import { Children, createContext, type ReactNode } from 'react';
import { View, type ViewProps } from '../base/View';

/** Which outer corners a row has: those of the card that it belongs to. */
export const CardPlace = createContext({ isFirst: true, isLast: true });

type OptionGroupProps = Omit<ViewProps, 'children'> & { children: ReactNode };

/** Rows that stand together as one card. */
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
