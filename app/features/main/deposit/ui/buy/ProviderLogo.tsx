/*
 * Draws a round badge for a seller, looked up by id in a fixed table and scaled from `size`.
 */
import { Text, View } from 'app/design-system';

/**
 * The keys must equal the provider ids exactly, as the lookup is case-sensitive. RampNotice relies
 * on the "ramp" entry; a seller without an entry gets no badge.
 */
const LOOKS = new Map([
  ['moonpay', { initial: 'M', color: '#7D00FF' }],
  ['ramp', { initial: 'R', color: '#21BF73' }],
  ['onmeta', { initial: 'O', color: '#3D5AFE' }],
  ['transak', { initial: 'T', color: '#1461DB' }],
]);

/** The seller's initial on its colour. Renders nothing for an unknown seller. */
export function ProviderLogo({ id, size }: { id: string; size: number }) {
  const look = LOOKS.get(id);
  if (!look) return null;
  return (
    <View
      width={size}
      height={size}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      aria-hidden
      style={{ backgroundColor: look.color }}
    >
      <Text fontFamily="WorkSans-SemiBold" color="white-0" style={{ fontSize: size / 2 }}>
        {look.initial}
      </Text>
    </View>
  );
}
