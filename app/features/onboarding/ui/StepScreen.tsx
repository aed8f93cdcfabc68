import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { ReanimatedView, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import type { PictureProps } from 'app/design-system/drawing/Scene';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import type { ComponentType, ReactNode } from 'react';
import { FadeInUp } from 'react-native-reanimated';

const entering = FadeInUp.duration(400);

type StepScreenProps = {
  Picture: ComponentType<PictureProps>;
  title: string;
  description?: string;
  /** Shown below the texts. */
  children?: ReactNode;
  footer?: ReactNode;
  hasWayBack?: boolean;
};

/** Below this height, the picture would become tiny beside the step's other content. */
const HEIGHT_FOR_PICTURE = 620;

/** A step of onboarding. The picture takes the space that the rest leaves. */
export function StepScreen({
  Picture,
  title,
  description,
  children,
  footer,
  hasWayBack = true,
}: StepScreenProps) {
  const isTight = useWindowDimensions().height < HEIGHT_FOR_PICTURE && Boolean(children);
  const content = (
    <>
      {!isTight && (
        <ReanimatedView entering={entering} flexShrink={1} height={280} aria-hidden>
          <Picture />
        </ReanimatedView>
      )}
      <Text variant="h4-strong" role="heading" textAlign="center" mt={isTight ? '0' : '16'}>
        {title}
      </Text>
      {description !== undefined && (
        <Text variant="body-m" color="text-subdued" textAlign="center" mt="8">
          {description}
        </Text>
      )}
      {children}
    </>
  );
  return (
    <ScreenBox>
      <TopHeader prefixButton={hasWayBack ? undefined : false} />
      {isTight ? (
        // On the smallest phones, the content may be too high for the screen even without the picture.
        <ScrollView
          flex={1}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
        >
          {content}
        </ScrollView>
      ) : (
        <View flex={1} justifyContent="center">
          {content}
        </View>
      )}
      {footer && (
        <View mt="20" mb="16" gap="12">
          {footer}
        </View>
      )}
    </ScreenBox>
  );
}

type StepProps = Omit<ViewProps, 'children'> & { total: number; currentStep: number };

/** Shows the progress, such as step 2 of 3. */
export function Step({ total, currentStep, ...props }: StepProps) {
  return (
    <View
      role="img"
      aria-label={`Step ${currentStep} of ${total}`}
      flexDirection="row"
      gap="2"
      {...props}
    >
      {Array.from({ length: total }, (_, index) => (
        <View
          key={index}
          width={12}
          height={4}
          backgroundColor={index < currentStep ? 'icon-default' : 'surface-neutral-subdued'}
          style={{ borderRadius: 1 }}
        />
      ))}
    </View>
  );
}
