/*
 * Draws the added accounts as a small stack of cards. A single account gets one card; otherwise
 * two fainter, narrower cards are drawn first and the front card overlaps them. The stack doesn't
 * grow with the number of accounts, so two look the same as ten.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { Text, View } from 'app/design-system';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import type { ReactNode } from 'react';

const HEIGHT = 56;
/**
 * Pulls a card up over the one before it, leaving 56 - 44 = 12 points of that one visible. The
 * full stack is 56 + 12 + 12 = 80 points high.
 */
const OVERLAP = -44;

/** Empty cards behind the first one. They stand for further accounts. */
const behind = [
  { inset: 40, opacity: 0.2, overlap: 0 },
  { inset: 20, opacity: 0.4, overlap: OVERLAP },
];

/** The accounts that were added. Only the first one shows its address. */
export function AddressCard({ addresses }: { addresses: string[] }) {
  const isSingle = addresses.length === 1;
  return (
    <View alignSelf="stretch">
      {!isSingle &&
        behind.map(({ inset, opacity, overlap }) => (
          <View key={inset} style={{ marginHorizontal: inset, marginTop: overlap, opacity }}>
            <Card />
          </View>
        ))}
      <View style={{ marginTop: isSingle ? 0 : OVERLAP }}>
        <Card>
          {addresses[0] !== undefined && (
            <>
              <CheckCircle size={20} weight="fill" color="icon-success" />
              <Text variant="body-m-strong">{formatAddress(addresses[0])}</Text>
            </>
          )}
        </Card>
      </View>
    </View>
  );
}

/**
 * The fixed height keeps blank cards as tall as the filled one, which the overlap depends on.
 */
function Card({ children }: { children?: ReactNode }) {
  return (
    <View
      height={HEIGHT}
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      gap="8"
      borderWidth={1}
      borderStyle="dashed"
      borderColor="black-3"
      borderRadius="card"
      backgroundColor="surface-neutral-subdued"
    >
      {children}
    </View>
  );
}
