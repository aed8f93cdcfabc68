/*
 * Frames a form between a fixed header and a fixed footer. The title, the description and the
 * children scroll together in the middle. The screen box has no side padding, so each of the three
 * parts sets its own 20 points, and a further part would have to do the same.
 */
import { ScreenBox, Text, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import type { ReactNode } from 'react';

interface PasswordScreenProps {
  /** Shown beside the back button. */
  header?: ReactNode;
  title: string;
  description: string;
  children: ReactNode;
  /**
   * Outside the scroll view, so it keeps its place however long the form is.
   */
  footer: ReactNode;
}

export const PasswordScreen = ({
  header,
  title,
  description,
  children,
  footer,
}: PasswordScreenProps) => (
  <ScreenBox px="0">
    <View px="20" zIndex={1}>
      <TopHeader>{header}</TopHeader>
    </View>
    <CustomKeyboardAwareScrollView
      style={{ flex: 1 }}
      contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 24 }}
    >
      <Text variant="h4-strong" role="heading">
        {title}
      </Text>
      <Text variant="body-m" color="text-subdued" mt="8" mb="8">
        {description}
      </Text>
      {children}
    </CustomKeyboardAwareScrollView>
    <View px="20" py="16">
      {footer}
    </View>
  </ScreenBox>
);
