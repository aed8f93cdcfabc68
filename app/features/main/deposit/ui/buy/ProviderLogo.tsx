import { Text, View } from 'app/design-system';

const LOOKS = new Map([
  ['moonpay', { initial: 'M', color: '#7D00FF' }],
  ['ramp', { initial: 'R', color: '#21BF73' }],
  ['onmeta', { initial: 'O', color: '#3D5AFE' }],
  ['transak', { initial: 'T', color: '#1461DB' }],
]);

/** A seller's sign: its initial on its colour. Nothing for one that the wallet doesn't know. */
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
