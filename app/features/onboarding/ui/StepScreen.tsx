import { ReanimatedView, ScreenBox, Text, View } from 'app/design-system';
import type { PictureProps } from 'app/design-system/drawing/Scene';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import type { ComponentType, ReactNode } from 'react';
import { FadeInUp } from 'react-native-reanimated';

const entering = FadeInUp.duration(400);

type StepScreenProps = {
  Picture: ComponentType<PictureProps>;
  title: string;
  description?: string;
  /** Stands below the texts. */
  children?: ReactNode;
  /** Stands at the bottom of the screen. */
  footer?: ReactNode;
};

/** One step on the way to a wallet. The picture takes the room that the rest leaves. */
export function StepScreen({ Picture, title, description, children, footer }: StepScreenProps) {
  return (
    <ScreenBox>
      <TopHeader />
      <View flex={1} justifyContent="center">
        <ReanimatedView entering={entering} flexShrink={1} height={280} aria-hidden>
          <Picture />
        </ReanimatedView>
        <Text variant="h4-strong" role="heading" textAlign="center" mt="16">
          {title}
        </Text>
        {description !== undefined && (
          <Text variant="body-m" color="text-subdued" textAlign="center" mt="8">
            {description}
          </Text>
        )}
        {children}
      </View>
      {footer && (
        <View mt="20" mb="16" gap="12">
          {footer}
        </View>
      )}
    </ScreenBox>
  );
}
