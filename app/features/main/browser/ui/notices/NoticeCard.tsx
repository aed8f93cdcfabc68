/*
 * Lays out a dashed card with a picture, a heading, an optional text and whatever children the
 * caller adds, such as buttons. The card keeps itself clear of the status bar through its top
 * margin.
 */
import { Text, View } from 'app/design-system';
import type { ComponentType, ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

interface NoticeCardProps {
  Picture: ComponentType;
  title: string;
  text?: string;
  children?: ReactNode;
}

/**
 * Added to the top inset, which counts as at least 32: an inset of 47 gives a margin of 145, an
 * inset of 20 gives 130.
 */
const TOP_SPACE = 98;
const LEAST_TOP_INSET = 32;
/**
 * Half of it (55) sticks out above the card. The padding of 55 + 16 = 71 keeps the title 16 below
 * a picture of this height.
 */
const PICTURE_HEIGHT = 110;

/** Shown instead of a page, to say why there is none. The illustration overlaps the card's upper edge. */
export function NoticeCard({ Picture, title, text, children }: NoticeCardProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View
      mx="20"
      px="20"
      pb="24"
      alignItems="center"
      borderRadius="16"
      borderWidth={1}
      borderStyle="dashed"
      borderColor="black-3"
      backgroundColor="surface-subdued"
      style={{
        marginTop: Math.max(top, LEAST_TOP_INSET) + TOP_SPACE,
        paddingTop: PICTURE_HEIGHT / 2 + 16,
      }}
    >
      <View position="absolute" aria-hidden style={{ top: -PICTURE_HEIGHT / 2 }}>
        <Picture />
      </View>
      <Text variant="h6" role="heading" textAlign="center">
        {title}
      </Text>
      {Boolean(text) && (
        <Text variant="body-s" color="text-subdued" textAlign="center" mt="8">
          {text}
        </Text>
      )}
      {children}
    </View>
  );
}
